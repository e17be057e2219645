using Tideward.Features.Chapters;

namespace Tideward.Features.Collaboration;

/// <summary>The last look before a battle of the guest harbour. Its colour and its sign tell the kind of the stage.</summary>
public sealed class ReadinessLimiBossPage : ReadinessPage
{
    private static readonly Color[] Colours = [Color.FromHex(0xFF7400), Color.FromHex(0xB233BA), Color.FromHex(0xE70714)];

    public ReadinessLimiBossPage() => uiPath = "Prefabs/UI/Vesta/Readiness_Vesta_Variant";

    public override void Refresh()
    {
        base.Refresh();
        if (data is not VestaReadiness { Kind: var kind })
            return;
        var sign = ui.Node.FindDeep("Kind")!;
        sign.Require<Image>("bg").Color = Colours.ElementAtOrDefault(kind - 1) is { A: > 0 } colour ? colour : Color.White;
        sign.Require<IconSwitcher>("icon").SelectIndex = Math.Clamp(kind - 1, 0, Colours.Length - 1);
    }
}

/// <param name="kind">Of the stage: a plain one, a hard one or a boss.</param>
internal sealed class VestaReadiness(StageData stage, int kind, Func<Squads, Sortie> sortie, Action<bool> focus)
    : Readiness(stage, sortie, focus)
{
    public int Kind => kind;

    public override void Show() => OLUIPage.ShowPage<ReadinessLimiBossPage>(this);
}
