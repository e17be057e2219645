using Tideward.Features.Chapters;

namespace Tideward.Features.SpringFestival;

/// <summary>The last look before a battle in the tower, which lies over the tower's page.</summary>
public sealed class SpringFestivalReadinessPage : ReadinessPage
{
    private SpringFestivalForReadinessUI panel = null!;
    private TowerStage chosen = null!;
    private Action<bool>? focus;
    private Action<TowerStage>? exchanged;

    public SpringFestivalReadinessPage() => uiPath = "Prefabs/UI/SpringFestival/SpringFestivalReadiness";

    /// <param name="focus">Told when this page opens and closes.</param>
    /// <param name="exchanged">Gets the easier boss who has taken the place of the chosen one.</param>
    public static void Open(TowerStage chosen, Action<bool> focus, Action<TowerStage> exchanged) =>
        ShowPage<SpringFestivalReadinessPage>(initCallBack: page =>
            (page.chosen, page.focus, page.exchanged) = (chosen, focus, exchanged));

    public override void Awake(Node view)
    {
        base.Awake(view);
        panel = view.GetBelow<SpringFestivalForReadinessUI>()!;
    }

    public override void Refresh()
    {
        data = new FloorReadiness(this);
        base.Refresh();
        panel.Refresh(chosen, Exchange, IsComingBack);
        if (!chosen.KnowsProperties)
            ServerManager.GetTowerBossProperty().successAction = _ => panel.ShowProperties();
    }

    private void Exchange(TowerStage easier)
    {
        chosen = easier;
        exchanged?.Invoke(easier);
        TurnTo(new FloorReadiness(this));
        panel.TurnTo(easier);
    }

    /// <summary>Takes the boss's moods of today along, as buffs of both sides.</summary>
    private FestivalSortie Sortie(Squads squads)
    {
        var today = chosen.Properties.ToLookup(property => property.PlayerBuff > 0, property => property.BuffIndex);
        return new(chosen.Stage, squads, chosen.Floor.Tier)
        {
            PilotBuffs = [.. today[true]],
            MonsterBuffs = [.. today[false]],
        };
    }

    private sealed class FloorReadiness(SpringFestivalReadinessPage page) : Readiness(page.chosen.Stage, page.Sortie, page.focus)
    {
        /// <summary>The player cannot fight a boss before his moods of today are known.</summary>
        public override bool Check(ReadyTeam team) => page.chosen.KnowsProperties && base.Check(team);
    }
}
