namespace Tideward.Harness.Bench;

/// <summary>
/// Counts the flashes that can harm players with photosensitive epilepsy: a large part of the picture turns brighter by a tenth of full
/// white, and dark again, or the other way round. Saturated red does harm at a smaller difference, however dark it is.
/// </summary>
internal sealed class FlashMeter
{
    private const int Columns = 32, Rows = 18, Cells = Columns * Rows;

    /// <summary>The darker of two pictures that are both brighter than this doesn't count.</summary>
    private const float Dark = 0.8f;

    /// <summary>The share of red in what counts as saturated.</summary>
    private const float Saturated = 0.8f;

    /// <summary>The light that a screen gives for each value of a channel.</summary>
    private static readonly float[] Light = [.. Enumerable.Range(0, 256).Select(static value => MathF.Pow(value / 255f, 2.2f))];

    private static readonly Vector3 Brightness = new(0.2126f, 0.7152f, 0.0722f), Redness = new(1, -1, -1);

    private readonly Swings light = new(contrast: 0.1f), red = new(contrast: 1 / 16f);

    /// <summary>The most within any second.</summary>
    public int MostFlashes => Math.Max(light.MostFlashes, red.MostFlashes);

    public void See(Rgba[] pixels, int width, int height)
    {
        for (var cell = 0; cell < Cells; cell++)
        {
            var colour = ColourOf(pixels, width, height, cell % Columns, cell / Columns);
            var brightness = Vector3.Dot(colour, Brightness);
            light.Follow(cell, brightness, brightness < Dark);
            red.Follow(cell, MathF.Max(0, Vector3.Dot(colour, Redness)), colour.X >= Saturated * Vector3.Dot(colour, Vector3.One));
        }

        light.EndFrame();
        red.EndFrame();
    }

    private static Vector3 ColourOf(Rgba[] pixels, int width, int height, int column, int row)
    {
        var (sum, count) = (Vector3.Zero, 0);
        for (var y = row * height / Rows; y < (row + 1) * height / Rows; y += 2)
        {
            for (var x = column * width / Columns; x < (column + 1) * width / Columns; x += 2, count++)
            {
                var pixel = pixels[y * width + x];
                sum += new Vector3(Light[pixel.R], Light[pixel.G], Light[pixel.B]);
            }
        }

        return sum / count;
    }

    /// <summary>How a value goes up and down in each cell of the picture, and how often it does so in many of them together.</summary>
    private sealed class Swings(float contrast)
    {
        private const int FramesOfSecond = 60;

        /// <summary>Cells that turn within so many frames turn together.</summary>
        private const int TogetherFrames = 6;

        /// <summary>A quarter of the picture is the usual limit. Some players sit nearer than it assumes.</summary>
        private const float Share = 0.15f;

        private readonly (float Value, bool Counts)[] extremes = new (float, bool)[Cells];
        private readonly int[] directions = new int[Cells];
        private readonly int[] turnedAt = new int[Cells];
        private readonly List<(int Frame, List<int> Cells)> turns = [];
        private int frame = 1;

        public int MostFlashes => turns
            .Select(first => FlashesOf(turns.Where(turn => turn.Frame >= first.Frame && turn.Frame < first.Frame + FramesOfSecond)))
            .DefaultIfEmpty().Max();

        /// <param name="counts">Between two values of which neither counts, nothing flashes.</param>
        public void Follow(int cell, float value, bool counts)
        {
            ref var extreme = ref extremes[cell];
            ref var direction = ref directions[cell];
            if (direction == 0)
                (extreme, direction) = ((value, counts), 1);
            else if ((value - extreme.Value) * direction > 0)
                extreme = (value, counts);
            else if (MathF.Abs(value - extreme.Value) >= contrast && (counts || extreme.Counts))
                (extreme, direction, turnedAt[cell]) = ((value, counts), -direction, frame);
        }

        public void EndFrame()
        {
            CountTurn(1);
            CountTurn(-1);
            frame++;
        }

        /// <summary>
        /// The same part of the picture goes there and back. Where the camera passes over a place, each turn is elsewhere.
        /// </summary>
        private static int FlashesOf(IEnumerable<(int Frame, List<int> Cells)> together)
        {
            var counts = new int[Cells];
            foreach (var cell in together.SelectMany(turn => turn.Cells))
                counts[cell]++;
            Array.Sort(counts);
            return counts[^(int)(Share * Cells)] / 2;
        }

        private void CountTurn(int direction)
        {
            var turning = Enumerable.Range(0, Cells)
                .Where(cell => directions[cell] == direction && turnedAt[cell] > Math.Max(0, frame - TogetherFrames))
                .ToList();
            if (turning.Count < Share * Cells)
                return;
            turns.Add((frame, turning));
            turning.ForEach(cell => turnedAt[cell] = 0);
        }
    }
}
