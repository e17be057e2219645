namespace Tideward.Tools;

/// <summary>An asset is asked for by name and kind, in any case; a second one with both could never be loaded.</summary>
internal sealed class DuplicateNameCheck : ContentCheck
{
    public override IEnumerable<string> Find(BuiltContent content) =>
        from asset in content.Assets
        group asset by (asset.Name.ToLowerInvariant(), asset.Kind) into namesakes
        from later in namesakes.Skip(1)
        select $"{later.Origin}: the {later.Kind.Name} \"{later.Name}\" is also in {namesakes.First().Origin}.";
}
