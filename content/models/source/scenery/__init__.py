"""What places are made with: pieces, the scene that puts them together, and pictures of it."""
