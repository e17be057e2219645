using Tideward.Features.Chapters;

namespace Tideward.Features.Collaboration;

/// <summary>The last look before a battle of the guest harbour. Its colour and its sign tell the kind of the stage.</summary>
public sealed class ReadinessLimiBossPage : ReadinessPage
{
    /// <summary>They can be read on paper, and white can be read on them.</summary>
    private static readonly Color[] Colours = [Color.FromHex(0xB04A00), Color.FromHex(0xB233BA), Color.FromHex(0xD00612)];

    public ReadinessLimiBossPage() => uiPath = "Prefabs/UI/Vesta/Readiness_Vesta_Variant";

    /// <param name="kind">Of a stage, or its difficulty, from 1.</param>
    public static Color ColourOf(int kind) => kind > 0 && kind <= Colours.Length ? Colours[kind - 1] : Color.White;

    public override void Refresh()
    {
        base.Refresh();
        if (data is not VestaReadiness { Kind: var kind })
            return;
        var sign = ui.Node.FindDeep("Kind")!;
        sign.Require<Image>("bg").Color = ColourOf(kind);
        sign.Require<IconSwitcher>("icon").SelectIndex = Math.Clamp(kind - 1, 0, Colours.Length - 1);
    }
}

/// <param name="kind">Of the stage: a plain one, a hard one or a boss.</param>
internal sealed class VestaReadiness(StageData stage, int kind, Func<Squads, Sortie> sortie, Action<bool> focus)
    : Readiness(stage, sortie, focus)
{
    public int Kind => kind;

    /// <summary>Each boss has its day.</summary>
    public override bool IsStillOn => base.IsStillOn
        && (BossOfTheDay.Row?.Stages().Contains(Stage.ID) == true
            || !DatasManager.Gets<VestaBossStageData>().Any(boss => boss.Stages().Contains(Stage.ID)));

    public override void Show() => OLUIPage.ShowPage<ReadinessLimiBossPage>(this);
}
