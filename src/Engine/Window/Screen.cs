namespace Vimra.Engine;

/// <summary>
/// The picture in the window: in the shape of <see cref="Canvas.DesignSize"/>, and as large as the window allows; what is left
/// over at its sides stays black. In pixels; places on it count from its lower left.
/// </summary>
public static class Screen
{
    public static int Width { get; private set; } = 720;
    public static int Height { get; private set; } = 1280;

    /// <summary>Pixels in an inch, as far as the display knows.</summary>
    public static float Density { get; set; } = UsualDensity;

    /// <summary>The density of a display that doesn't enlarge anything.</summary>
    public const float UsualDensity = 96;

    public static event Action? Resized;

    /// <summary>Takes the size of the window.</summary>
    public static void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0)
            return;
        float scale = MathF.Min(width / Canvas.DesignSize.X, height / Canvas.DesignSize.Y);
        int wide = Math.Max(1, (int)MathF.Round(Canvas.DesignSize.X * scale)),
            high = Math.Max(1, (int)MathF.Round(Canvas.DesignSize.Y * scale));
        (Left, Bottom, WindowWidth, WindowHeight) = ((width - wide) / 2, (height - high) / 2, width, height);
        HasBars = wide < width || high < height;
        if ((wide, high) == (Width, Height))
            return;
        (Width, Height) = (wide, high);
        Resized?.Invoke();
    }

    /// <summary>Fits the picture to a design size of another shape. The window may take that shape first.</summary>
    internal static void Reshape()
    {
        Signal.InvokeAll(Reshaped);
        Resize(WindowWidth, WindowHeight);
    }

    internal static event Action? Reshaped;

    /// <summary>The width of the black bar to the left of the picture.</summary>
    internal static int Left { get; private set; }

    /// <summary>The height of the black bar below the picture.</summary>
    internal static int Bottom { get; private set; }

    internal static int WindowWidth { get; private set; } = 720;
    internal static int WindowHeight { get; private set; } = 1280;

    /// <summary>Whether the window has another shape than the picture.</summary>
    internal static bool HasBars { get; private set; }
}
