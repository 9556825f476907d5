"""Creatures: skins over skeletons of their own, and clips whose feet stay where they are put."""
