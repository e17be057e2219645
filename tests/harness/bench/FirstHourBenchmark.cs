using Tideward.Engine.Graphics;

namespace Tideward.Harness.Bench;

/// <summary>
/// The hitches of a new player's first hour: frames whose own work she feels. Drawing is left out, as it is the graphics card's.
/// The tour runs faster than real time, which changes nothing in the work of a frame.
/// </summary>
public sealed class FirstHourBenchmark : Benchmark
{
    private const double Hitch = 33;
    private const double Stall = 100;
    private const float Speed = 10;

    private readonly List<double> work = [];
    private bool sawTitle;

    public override IEnumerable<Figure> Measure()
    {
        Rendering.LeavesOutDrawing = true;
        var pictures = Directory.CreateTempSubdirectory("tideward-hour-");
        using (var tour = new Tour(new TourOptions(Fresh: true, Seed: 1, Speed: Speed), pictures.FullName))
        {
            tour.FramePassed += Note;
            if ((tour.Play("drawing on") ?? TourRunner.Play(tour, "tests/tours/first-hour.tour")) is { } failure)
                throw new InvalidOperationException(failure);
        }

        pictures.Delete(recursive: true);
        return
        [
            Figure.AtMost("first hour: pictures sent again within a minute", Texture.HastyUploads, 0, ""),
            Figure.AtMost($"first hour: frames with over {Hitch} ms of own work", work.Count(time => time > Hitch), 10, ""),
            Figure.AtMost($"first hour: the longest of {work.Count} frames after the title", work.Max(), Stall, "ms"),
        ];
    }

    private void Note(double ownMilliseconds)
    {
        sawTitle = sawTitle || TourValues.PageOf("LoginPage") is { IsIdle: true };
        if (sawTitle)
            work.Add(ownMilliseconds);
    }
}
