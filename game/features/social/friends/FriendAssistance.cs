using Tideward.Features.Garage;

namespace Tideward.Features.Social;

/// <summary>The team that the player lends to her friends.</summary>
public sealed class FriendAssistance : Component
{
    [Part] private Node battleGroupParent = null!;
    [Part] private Button editButton = null!;
    [Part] private Label combatValueText = null!;

    public void Show()
    {
        Node.Active = true;
        var bays = DataCenter.Data.BattleGroup.GetValueOrDefault(TeamBays.SupportTeam)?.WidgetGroups ?? [];
        var mecha = bays.Select(id => DataCenter.Data.WidgetGroup.GetValueOrDefault(id)).ToList();
        foreach (var (place, small) in battleGroupParent.GetAllBelow<FriendSubIcon>().Index())
            small.Refresh(mecha.ElementAtOrDefault(place)?.GirlId ?? 0);
        combatValueText.SetNumber(mecha.Sum(each => each?.BattlePower ?? 0), "N0");
    }

    public void Hide() => Node.Active = false;

    protected override void OnCreate() => editButton.OnClick = _ =>
        OLUIPage.ShowPage<GaragePage>(new GaragePage.InitData { state = GaragePage.Purpose.SupportTeam });
}
