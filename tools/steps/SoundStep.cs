using System.Buffers.Binary;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Tideward.Tools;

/// <summary>Makes the audio project, a cue sheet for each sheet of the sound table, and one for each voice set.</summary>
internal sealed partial class SoundStep : ContentStep
{
    public const string Folder = "sound/sheets";
    public const string Table = Folder + "/cues.json";

    private const string Music = "fadeIn=0.3 fadeOut=0.8";
    private const string Loop = "fadeIn=0.05 fadeOut=0.15";

    /// <summary>A sound that is stopped before its end would click without a fade.</summary>
    private const string Once = "fadeOut=0.08";

    /// <summary>
    /// Effects that repeat stray in pitch and volume, or a volley would rattle. Those of the interface are tuned, and do not.
    /// </summary>
    private const string Repeating = "pitchSpread=80 volumeSpread=2";

    public override IEnumerable<BundleJob> Plan(SourceTree sources)
    {
        if (sources.Find("sound/mix.project") is { } project)
            yield return Job(
                CriManager.acfFilename, [project], bundle => bundle.Add(AudioArchive.IndexFile, project.ReadBytes()));
        if (sources.Find(Table) is not { } table)
            yield break;

        using var json = JsonDocument.Parse(table.ReadBytes());
        var files = sources.Below(Folder, ".ogg").ToDictionary(file => file.Path[(Folder.Length + 1)..]);
        var cues = json.RootElement.GetProperty("rows").EnumerateArray().Select(row => ReadRow(row, files))
            .Concat(Voices(json.RootElement.GetProperty("voices"), files));
        foreach (var sheet in cues.GroupBy(cue => cue.Sheet).ToList())
        {
            SourceFile[] inputs = [table, .. sheet.SelectMany(cue => cue.Takes)];
            yield return Job(sheet.Key + CriManager.SheetExtension, inputs, bundle => Write(bundle, sheet));
        }
    }

    private static BundleJob Job(string name, SourceFile[] inputs, Action<BundleWriter> make) =>
        new(name, inputs, make) { IsAudio = true };

    private static CuePlan ReadRow(JsonElement row, Dictionary<string, SourceFile> files)
    {
        var sheet = row.GetProperty("sheet").ToString();
        var name = row.GetProperty("cue").ToString();
        var channel = CriManager.ChannelOf(sheet);
        var loops = row.GetProperty("loop").GetBoolean();
        var settings = $"loop={(loops ? "true" : "false")} {(channel == SoundSetting.Music ? Music : loops ? Loop : Once)}";
        JsonElement[] paths;
        if (row.TryGetProperty("layers", out var layers))
        {
            paths = [.. layers.EnumerateObject().Select(layer => layer.Value)];
            settings += $" selector={row.GetProperty("selector")}"
                + $" labels=[{string.Join(' ', layers.EnumerateObject().Select(l => l.Name))}]";
        }
        else
        {
            paths = [.. row.GetProperty("files").EnumerateArray()];
            var repeats = paths.Length > 1 || row.TryGetProperty("repeats", out var often) && often.GetBoolean();
            settings += repeats && channel == SoundSetting.Effects ? " " + Repeating : "";
        }

        var takes = paths.Select(path => files.GetValueOrDefault(path.ToString())
            ?? throw new Origin(Table).Error($"The cue \"{name}\" names {path}, which is not there."));
        return new CuePlan(sheet, name, [.. takes], settings);
    }

    /// <summary>
    /// Every line of a voice set is a cue; <c>Mio_start_2</c> is another take of <c>Mio_start</c>. An alias speaks the lines of the
    /// start screens in another set's voice.
    /// </summary>
    private static IEnumerable<CuePlan> Voices(JsonElement voices, Dictionary<string, SourceFile> files)
    {
        var lines = voices.GetProperty("sets").EnumerateObject()
            .SelectMany(set => files.Values.Where(file => file.Folder == $"{Folder}/{set.Name}")
                .OrderBy(file => file.Name, StringComparer.Ordinal)
                .GroupBy(file => FurtherTake().Replace(file.Name, ""))
                .Select(takes => new CuePlan(set.Name, takes.Key, [.. takes], Once)))
            .ToList();
        return lines.Concat(
            from alias in voices.GetProperty("alias").EnumerateObject()
            from kind in new[] { VoiceInner._productionteam, VoiceInner._game_title }
            from line in lines
            where line.Sheet == alias.Value.ToString() && line.Name.EndsWith(kind.ToString(), StringComparison.Ordinal)
            select line with { Sheet = alias.Name, Name = alias.Name[CriManager.VoicePrefix.Length..] + kind });
    }

    [GeneratedRegex("_[0-9]$")]
    private static partial Regex FurtherTake();

    private static void Write(BundleWriter bundle, IEnumerable<CuePlan> cues)
    {
        var index = new StringBuilder();
        var added = new HashSet<string>();
        foreach (var cue in cues)
        {
            var seconds = 0f;
            foreach (var take in cue.Takes)
            {
                var bytes = take.ReadBytes();
                seconds = Math.Max(seconds, SecondsOf(bytes) ?? throw new Origin(take.Path).Error("This is no Ogg Vorbis file."));
                if (added.Add(take.FileName))
                    bundle.Add(take.FileName, bytes);
            }

            var takes = string.Join(' ', cue.Takes.Select(take => take.FileName));
            index.Append($"{cue.Name} takes=[{takes}] seconds={seconds:0.###} {cue.Settings}\n");
        }

        bundle.Add(AudioArchive.IndexFile, index.ToString());
    }

    /// <summary>The first packet holds the sample rate, and the last page the count of samples.</summary>
    private static float? SecondsOf(ReadOnlySpan<byte> ogg)
    {
        const int RateOffset = 12;
        const int CountOffset = 6;
        var header = ogg.IndexOf("\u0001vorbis"u8);
        var lastPage = ogg.LastIndexOf("OggS\0"u8);
        if (header < 0 || lastPage < header + RateOffset || lastPage + CountOffset + sizeof(long) > ogg.Length)
            return null;
        var samples = BinaryPrimitives.ReadInt64LittleEndian(ogg[(lastPage + CountOffset)..]);
        return samples / (float)BinaryPrimitives.ReadInt32LittleEndian(ogg[(header + RateOffset)..]);
    }

    private sealed record CuePlan(string Sheet, string Name, SourceFile[] Takes, string Settings);
}
