"""People: one skeleton, the parts they are put together from, their clips, and what they hold."""
