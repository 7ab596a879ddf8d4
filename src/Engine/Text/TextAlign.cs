namespace Engine;

public enum TextAlign { Left = 1, Center = 2, Right = 4 }

public enum VerticalAlign { Top = 1, Middle = 2, Bottom = 4 }
