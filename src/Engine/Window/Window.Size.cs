using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Vimra.Engine;

// The size and place of the window on its display.
public sealed unsafe partial class Window
{
    // The share of a display that a window takes at most: it has a frame, and not every desktop tells of its panels.
    const float MostOfDisplay = 0.9f;

    // The window's size for each shape of the picture.
    readonly Dictionary<Vector2, (int Width, int Height)> sizes = [];
    Vector2 shape = Canvas.DesignSize;

    /// <summary>
    /// Resizes the window for a picture of another shape, to a point for each unit if the display has room for that. With the
    /// former shape the former size comes back.
    /// </summary>
    void TakeShape()
    {
        if (keepsSize)
            return;
        int width,
            height;
        SDL_GetWindowSize(window, &width, &height);
        sizes[shape] = RenderTarget.Unseen is { } picture ? (picture.Width, picture.Height) : (width, height);
        shape = Canvas.DesignSize;
        bool isKnown = sizes.TryGetValue(shape, out var size);
        if (IsOffscreen)
        {
            RenderTarget.Unseen?.Dispose();
            RenderTarget.Unseen = isKnown ? new(size.Width, size.Height) : new((int)shape.X, (int)shape.Y);
        }
        else
            Resize(isKnown ? size : SizeOn(SDL_GetDisplayForWindow(window), shape));
        SDL_SyncWindow(window);
        Measure();
    }

    /// <summary>Resizes the window about its middle, but not over the edge of its display.</summary>
    void Resize((int Width, int Height) size)
    {
        int x,
            y,
            width,
            height,
            top,
            left,
            bottom,
            right;
        SDL_Rect room;
        bool isKnown = SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &room);
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
        SDL_SetWindowSize(window, size.Width, size.Height);
        if (!isKnown)
            return;
        SDL_SetWindowPosition(
            window,
            Place(x + (width - size.Width) / 2, room.x + left, room.x + room.w - right - size.Width),
            Place(y + (height - size.Height) / 2, room.y + top, room.y + room.h - bottom - size.Height)
        );

        // A window that is larger than the display keeps its upper left corner in sight. Math.Clamp would throw.
        static int Place(int wanted, int least, int most) => Math.Max(least, Math.Min(wanted, most));
    }

    /// <summary>Keeps the whole window in sight when its display has become smaller, or when only a smaller one is left.</summary>
    void KeepInSight()
    {
        int width,
            height;
        SDL_Rect room;
        var display = SDL_GetDisplayForWindow(window);
        // A display that is switched off may still be known, without any room.
        if (keepsSize || !SDL_GetDisplayUsableBounds(display, &room) || room.w <= 0)
            return;
        SDL_GetWindowSize(window, &width, &height);
        Resize(width <= room.w && height <= room.h ? (width, height) : SizeOn(display, shape));
    }

    /// <summary>The size of a window for this many points, as far as the display has room.</summary>
    static (int Width, int Height) SizeOn(SDL_DisplayID display, Vector2 points)
    {
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room))
            return ((int)points.X, (int)points.Y);
        float scale = MathF.Min(
            SDL_GetDisplayContentScale(display),
            MathF.Min(room.w / points.X, room.h / points.Y) * MostOfDisplay
        );
        return ((int)MathF.Round(points.X * scale), (int)MathF.Round(points.Y * scale));
    }

    /// <summary>Tells <see cref="Screen"/> the size of the window, or of the picture that is drawn off screen.</summary>
    void Measure()
    {
        if (RenderTarget.Unseen is { } picture)
        {
            Screen.Resize(picture.Width, picture.Height);
            return;
        }
        int width,
            height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Screen.Resize(width, height);
        Screen.Density = Screen.UsualDensity * SDL_GetWindowDisplayScale(window);
    }
}
