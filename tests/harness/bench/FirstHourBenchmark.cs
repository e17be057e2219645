/*
 * Plays a long tour and gathers what could make it stutter: frames with much work of their own,
 * pictures sent again or waited for, and the memory held at the end. Measure first hooks handlers
 * to the events of Texture and to the tour's FramePassed, then plays. The handlers fill the lists
 * and sums; Note judges each frame and clears what belongs to that frame alone. The fields are not
 * emptied at the start, so an instance serves for a single Measure.
 */
using System.Runtime;

namespace Tideward.Harness.Bench;

/// <summary>
/// The stutters in a new player's first hour: frames whose own work she can feel. Drawing is left out, since it belongs to the
/// graphics card, and so is the main memory that a driver without a card clears for each new picture. The tour runs faster than
/// real time, which does not change the work of a frame. The worst frames are named.
/// </summary>
public sealed class FirstHourBenchmark : Benchmark
{
    private const double Hitch = 33;
    private const double Stall = 50;
    private const int MostMemory = 700;
    private const int FramesOfAMinute = 60 * 60;
    private const int MostAwaited = 30;
    private const int Named = 20;
    private const float Speed = 10;

    private readonly List<(double Milliseconds, string Place)> hitches = [];
    private readonly List<string> sentAgain = [];
    private readonly List<string> sentNow = [];
    private readonly List<string> awaited = [];
    private TimeSpan compiling;
    private TimeSpan collecting;
    private TimeSpan makingRoom;
    private double longest;
    private bool sawTitle;

    public override IEnumerable<Figure> Measure()
    {
        Rendering.LeavesOutDrawing = true;
        Texture.Sent += (picture, frames) =>
        {
            sentNow.Add(picture.Name);
            if (frames < FramesOfAMinute)
                sentAgain.Add(picture.Name);
        };
        // Subtracting the time at the beginning and adding it at the end sums up the spans: from 5
        // ms to 8 ms gives -5 + 8 = 3 ms. Both calls must fall within one frame, since Note sets
        // the sum back to zero.
        Texture.TakingRoom += begins => makingRoom += begins ? -OwnWork.Now : OwnWork.Now;
        Texture.Awaited += picture => awaited.Add(picture.Name);
        var memory = 0L;
        var pictures = Directory.CreateTempSubdirectory("tideward-hour-");
        using (var tour = new Tour(new TourOptions(Seed: 1, Speed: Speed), pictures.FullName))
        {
            tour.FramePassed += Note;
            // Play answers null on success, so the tour starts only once drawing is on, and the
            // first failure of the two is thrown.
            if ((tour.Play("drawing on") ?? TourRunner.Play(tour, "tests/tours/first-hours.tour")) is { } failure)
                throw new InvalidOperationException(failure);
            // Read while the tour still exists. The shift by 20 turns bytes into whole megabytes,
            // each rounded down before they are added.
            var (game, server) = (Environment.WorkingSet >> 20, Processes.MemoryOfChildren() >> 20);
            memory = game + server;
            Console.WriteLine($"       the game holds {game} MB, with the pictures if no card does, and its server {server} MB");
        }

        pictures.Delete(recursive: true);
        // Tuples are ordered by their first item, so the slowest frames come first.
        foreach (var (milliseconds, place) in hitches.OrderDescending().Take(Named))
            Console.WriteLine($"       {milliseconds:0} ms at {place}");
        // Names are printed once, but the figure below counts each sending.
        if (sentAgain.Count > 0)
            Console.WriteLine($"       sent again: {string.Join(", ", sentAgain.Distinct().Take(Named))}");
        if (awaited.Count > 0)
            Console.WriteLine($"       awaited: {string.Join(", ", awaited.Take(Named))}");
        return
        [
            Figure.AtMost("first hour: pictures sent again within a minute", sentAgain.Count, 0, ""),
            Figure.AtMost("first hour: pictures that a frame had to wait for", awaited.Count, MostAwaited, ""),
            Figure.AtMost($"first hour: frames with over {Hitch} ms of own work", hitches.Count, 10, ""),
            Figure.AtMost("first hour: the longest frame after the title", longest, Stall, "ms"),
            Figure.AtMost("first hour: memory of the game and its server at its end", memory, MostMemory, "MB"),
        ];
    }

    private void Note(double ownMilliseconds)
    {
        // Once the title has been idle, this stays true. Earlier frames count neither as hitches
        // nor towards the longest.
        sawTitle = sawTitle || TourValues.PageOf("LoginPage") is { IsIdle: true };
        // Both are running totals, so a frame's share is the difference from the last call, whose
        // values the fields hold.
        var (compiled, collected) = (JitInfo.GetCompilationTime(currentThread: true), GC.GetTotalPauseDuration());

        // The program that is handed to players has been compiled.
        var work = Math.Max(0, ownMilliseconds - (compiled - compiling + makingRoom).TotalMilliseconds);
        // With 50 ms of own work, 12 of them compiling and 3 making room, 35 ms remain, which is
        // over Hitch. Pauses of the garbage collector are not taken off; they are only named among
        // the causes.
        if (sawTitle)
            longest = Math.Max(longest, work);
        if (sawTitle && work > Hitch)
        {
            var causes = $"{Collection(collected - collecting)}sent [{string.Join(' ', sentNow)}]";
            hitches.Add((work, $"{Clock.RealTime:0} s, {Tour.OpenPages()}: {causes}"));
        }

        (compiling, collecting, makingRoom) = (compiled, collected, TimeSpan.Zero);
        sentNow.Clear();
    }

    private static string Collection(TimeSpan pause)
    {
        if (pause == TimeSpan.Zero)
            return "";
        // This describes the last collection alone. If several fell into the frame, the pause is
        // their sum, but generation, manner and size are those of the last.
        var last = GC.GetGCMemoryInfo(GCKind.Any);
        var how = (last.Concurrent, last.Compacted) switch
        {
            (true, _) => "beside the game",
            (_, true) => "and moved",
            _ => "in place",
        };
        return $"{pause.TotalMilliseconds:0} ms collecting generation {last.Generation} {how}, {last.PromotedBytes >> 20} MB kept, ";
    }
}
