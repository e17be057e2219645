namespace Tideward.Tools;

/// <summary>Reads every asset as the game would. The engine logs what it cannot read, with file and line.</summary>
internal sealed class ReadableAssetCheck : ContentCheck
{
    public override IEnumerable<string> Find(BuiltContent content)
    {
        foreach (var asset in content.Assets.Where(asset => asset.Kind != typeof(DataAsset)))
            Assets.Load(asset.Name, asset.Kind);
        return [];
    }
}
