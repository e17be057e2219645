namespace Tideward.Harness.Bench;

/// <summary>
/// Counts the flashes that can harm players with photosensitive epilepsy: a large part of the picture turns brighter by a tenth of full
/// white, and dark again, or the other way round.
/// </summary>
internal sealed class FlashMeter
{
    private const int Columns = 32, Rows = 18, Cells = Columns * Rows;
    private const int FramesOfSecond = 60;

    /// <summary>Cells that turn within so many frames turn together.</summary>
    private const int TogetherFrames = 6;

    private const float Contrast = 0.1f;

    /// <summary>A quarter of the picture is the usual limit. Some players sit nearer than it assumes.</summary>
    private const float Share = 0.2f;

    /// <summary>The darker of two pictures that are both brighter than this doesn't count.</summary>
    private const float Dark = 0.8f;

    /// <summary>The light that a screen gives for each value of a channel.</summary>
    private static readonly float[] Light = [.. Enumerable.Range(0, 256).Select(static value => MathF.Pow(value / 255f, 2.2f))];

    private readonly float[] extremes = new float[Cells];
    private readonly int[] directions = new int[Cells];
    private readonly int[] turnedAt = new int[Cells];
    private readonly List<int> turns = [];
    private int frame;

    /// <summary>The most within any second.</summary>
    public int MostFlashes =>
        turns.Select(first => turns.Count(turn => turn >= first && turn < first + FramesOfSecond) / 2).DefaultIfEmpty().Max();

    public void See(Rgba[] pixels, int width, int height)
    {
        frame++;
        for (var cell = 0; cell < Cells; cell++)
            Follow(cell, Brightness(pixels, width, height, cell % Columns, cell / Columns));
        CountTurn(1);
        CountTurn(-1);
    }

    private static float Brightness(Rgba[] pixels, int width, int height, int column, int row)
    {
        var (sum, count) = (0f, 0);
        for (var y = row * height / Rows; y < (row + 1) * height / Rows; y += 2)
        {
            for (var x = column * width / Columns; x < (column + 1) * width / Columns; x += 2, count++)
            {
                var pixel = pixels[y * width + x];
                sum += 0.2126f * Light[pixel.R] + 0.7152f * Light[pixel.G] + 0.0722f * Light[pixel.B];
            }
        }

        return sum / count;
    }

    private void Follow(int cell, float light)
    {
        ref var extreme = ref extremes[cell];
        var direction = directions[cell];
        if (direction == 0)
        {
            (extreme, directions[cell]) = (light, 1);
            return;
        }

        if ((light - extreme) * direction > 0)
            extreme = light;
        else if (MathF.Abs(light - extreme) >= Contrast && MathF.Min(light, extreme) < Dark)
            (extreme, directions[cell], turnedAt[cell]) = (light, -direction, frame);
    }

    private void CountTurn(int direction)
    {
        var turning = Enumerable.Range(0, Cells)
            .Where(cell => directions[cell] == direction && turnedAt[cell] > Math.Max(0, frame - TogetherFrames))
            .ToList();
        if (turning.Count < Share * Cells)
            return;
        turns.Add(frame);
        turning.ForEach(cell => turnedAt[cell] = 0);
    }
}
