namespace Tideward.Tools;

/// <summary>Makes one atlas of every folder of drawings; a sprite is named as its file is.</summary>
internal sealed class SpriteStep : ContentStep
{
    /// <summary>Their own names belong to the figures that are cut from them, so the whole pictures get a prefix.</summary>
    private static readonly string[] FigureFolders = [PieceFolder, "art/monsters"];

    private const string PieceFolder = "art/mecha";

    /// <summary>How the small figure of a pilot is drawn.</summary>
    private static readonly string[] SmallPoses = ["small", "glad", "asleep", "seated"];

    public override IEnumerable<BundleJob> Plan(SourceTree sources) =>
        sources.Below("art", ".svg")
            .Where(file => file.Folder is not (MouthStep.Folder or StoryArtStep.CastFolder or StanceStep.Folder)
                && !StoryArtStep.IsCloseUp(file))
            .GroupBy(file => file.Folder["art".Length..].Trim('/').Replace('/', '_'))
            .Select(folder => new BundleJob(
                "atlas/" + folder.Key, [.. folder],
                bundle => bundle.AddAtlas(folder.Key, folder.Select(Read), mixes: folder.Key == "fx")))
            .Concat(sources.Below("art", ".svg").Where(file => file.Folder == PieceFolder).GroupBy(file => file.Folder)
                .Select(folder => LargePieces([.. folder])));

    /// <summary>A piece of equipment that is shown alone fills a third of the window.</summary>
    private static BundleJob LargePieces(SourceFile[] pieces) => new("atlas/pieces", pieces, bundle => bundle.AddAtlas(
        "pieces", pieces.Select(file =>
            new Drawing("large_" + file.Name, file.ReadText(), file.Path, density: 2.5f)
            {
                Trim = true,
                IsWhole = true,
                Family = file.Name,
            })));

    private static Drawing Read(SourceFile file)
    {
        if (FigureFolders.Contains(file.Folder))
            return new Drawing("thumb_" + file.Name, file.ReadText(), file.Path, density: 1) { Trim = true };

        // Six layers lie over each other, and the card would otherwise fill their empty rows too.
        if (file.Folder.StartsWith("art/scenes/", StringComparison.Ordinal))
            return new Drawing(file.Name, file.ReadText(), file.Path, density: 1.5f) { Trim = true, KeepsWidth = true };

        // A battle shows effects at half their size, and most of a frame is empty.
        if (file.Folder == "art/fx")
        {
            var flipbook = file.Name.TrimEnd([.. "0123456789"]);
            return new Drawing(file.Name, file.ReadText(), file.Path, density: 1) { Trim = true, Family = flipbook };
        }

        // Portraits are drawn larger than they are shown.
        var pose = file.Name.Split('_')[^1];
        var density = pose switch
        {
            "full" => 1.25f,
            "bust" or "dozing" => 1,
            _ => 2,
        };

        // A page that shows one pilot in miniature would otherwise load sixty of them.
        var family = SmallPoses.Contains(pose) ? file.Name[..^pose.Length] : file.Name;
        var isWhole = file.Folder == "art/items"
            || (file.Folder == "art/pilots" && pose is "full" or "small" or "glad" or "asleep");
        return new Drawing(file.Name, file.ReadText(), file.Path, density) { Family = family, IsWhole = isWhole };
    }
}
