using System.Globalization;

namespace Tideward.Engine.Hosting;

/// <summary>
/// Where a window's picture lies on the desktop, without its frame: in the desktop's pixels, from the upper left corner. A maximised
/// window has the place to which it goes back.
/// </summary>
public readonly record struct WindowPlace(int X, int Y, int Width, int Height, bool IsMaximised = false)
{
    /// <summary>Reads what <see cref="ToText"/> wrote.</summary>
    public static WindowPlace? Parse(string text)
    {
        var numbers = new int[5];
        var parts = text.Split(' ');
        if (parts.Length != numbers.Length)
            return null;
        for (var i = 0; i < numbers.Length; i++)
        {
            if (!int.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        }

        return numbers is [var x, var y, > 0 and var width, > 0 and var height, var maximised]
            ? new WindowPlace(x, y, width, height, maximised != 0)
            : null;
    }

    public string ToText() => string.Create(CultureInfo.InvariantCulture, $"{X} {Y} {Width} {Height} {(IsMaximised ? 1 : 0)}");

    /// <summary>A picture of that size in the middle of this place, or the largest of its shape that fits.</summary>
    public WindowPlace Centre(int width, int height)
    {
        var factor = MathF.Min(1, MathF.Min((float)Width / width, (float)Height / height));
        (width, height) = ((int)(width * factor), (int)(height * factor));
        return new WindowPlace(X + (Width - width) / 2, Y + (Height - height) / 2, width, height);
    }

    /// <summary>How much of this place the other one covers.</summary>
    public long AreaWithin(WindowPlace other) =>
        Math.Max(0L, Math.Min(X + Width, other.X + other.Width) - Math.Max(X, other.X))
        * Math.Max(0L, Math.Min(Y + Height, other.Y + other.Height) - Math.Max(Y, other.Y));

    /// <summary>This place, made smaller and moved only as far as the room asks for.</summary>
    public WindowPlace FittedInto(WindowPlace room)
    {
        var (_, _, width, height, _) = room.Centre(Width, Height);
        return new WindowPlace(
            Math.Clamp(X, room.X, room.X + room.Width - width), Math.Clamp(Y, room.Y, room.Y + room.Height - height),
            width, height, IsMaximised);
    }
}
