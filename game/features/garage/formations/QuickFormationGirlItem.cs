namespace Tideward.Features.Garage;

/// <summary>A pilot with what her last battles have left of her, in a place of the team or in the list.</summary>
public sealed class QuickFormationGirlItem : Component
{
    private const int TeamText = 10010869, DownText = 10014062;

    [Part] private PilotCell pilot = null!;
    [Part] private Meter hp = null!, mp = null!;
    [Part] private Label power = null!;
    [Part(Optional = true)] private Node? addTips = null;

    /// <param name="shown">Null for a free place.</param>
    /// <param name="team">The team whose number the pilot carries; 0 for none.</param>
    /// <param name="choose">A tap on her.</param>
    public void Show(ProtoGirl? shown, int team, Action<ProtoGirl> choose)
    {
        pilot.Node.Active = hp.Node.Active = mp.Node.Active = power.Node.Active = shown is not null;
        addTips?.Active = shown is null;
        if (shown is null)
            return;
        pilot.Show(shown);
        pilot.button.OnClick = _ => choose(shown);
        var status = QuickFormationTools.GetQFGirlBattleStatusByGirlID(shown.Id);
        (hp.Value, mp.Value) = (status.Hp / 100f, status.Power / 100f);
        power.SetNumber(WidgetGroupTools.GetWidgetGroup(shown)?.BattlePower ?? 0, "N0");
        pilot.Status = QuickLineUp.IsDown(shown.Id) ? DataTools.GetLanguageString(DownText)
            : PilotDuty.IsOnVoyage(shown) ? PilotDuty.Of(shown)
            : team > 0 ? $"{DataTools.GetLanguageString(TeamText)}{team}" : "";
    }
}
