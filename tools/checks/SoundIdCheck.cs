using Tideward.UI;

namespace Tideward.Tools;

/// <summary>
/// Every sound id that a template sets, or that the game keeps in a constant named "…Sound" or "…Music", has a row.
/// </summary>
internal sealed class SoundIdCheck : ContentCheck
{
    private static readonly string[] Settings =
        [nameof(Button.buttonSound), nameof(Toggle.clickSound), nameof(SoundObject.SoundEffectId), nameof(Play.criTableIndex)];

    public override IEnumerable<string> Find(BuiltContent content)
    {
        if (content.Sources.Find(SoundStep.Table) is null)
            return [];

        DatasManager.LoadNow(content.Output);
        var inTemplates = Settings.SelectMany(setting => IdUses.InTemplates(content, setting));
        return
            from use in inTemplates.Concat(IdUses.InCode("Sound")).Concat(IdUses.InCode("Music"))
            where use.Id != 0 && DatasManager.TryGet1<CriTableData>(use.Id) is null
            select $"{use.User}: There is no sound {use.Id}.";
    }
}
