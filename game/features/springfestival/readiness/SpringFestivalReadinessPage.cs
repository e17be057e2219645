using Tideward.Features.Chapters;

namespace Tideward.Features.SpringFestival;

/// <summary>The last look before a battle in the tower, which lies over the tower's page.</summary>
public sealed class SpringFestivalReadinessPage : ReadinessPage
{
    private SpringFestivalForReadinessUI panel = null!;
    private TowerStage chosen = null!;
    private Action<bool>? focus;
    private Action? exchanged;

    public SpringFestivalReadinessPage() => uiPath = "Prefabs/UI/SpringFestival/SpringFestivalReadiness";

    /// <param name="focus">Told when this page opens and closes.</param>
    /// <param name="exchanged">Runs when an easier boss has taken the place of the chosen one.</param>
    public static void Open(TowerStage chosen, Action<bool> focus, Action exchanged) =>
        ShowPage<SpringFestivalReadinessPage>(initCallBack: page =>
            (page.chosen, page.focus, page.exchanged) = (chosen, focus, exchanged));

    public override void Awake(Node view)
    {
        base.Awake(view);
        panel = view.GetBelow<SpringFestivalForReadinessUI>()!;
    }

    public override void Refresh()
    {
        data = Opening();
        base.Refresh();
        panel.Refresh(chosen, Exchange);
    }

    private InitData Opening() => new()
    {
        stageIndex = chosen.Stage.ID,
        battleIndices = [chosen.Stage.BattleID[0]],
        startAction = () => Launch(DataCenter.Data.ClientData.FightingGroupID),
        showAction = () => focus?.Invoke(true),
        hideAction = () => focus?.Invoke(false),
    };

    private void Exchange(TowerStage easier)
    {
        chosen = easier;
        exchanged?.Invoke();
        Refresh();
    }

    private void Launch(int team)
    {
        var today = chosen.Properties.ToLookup(property => property.PlayerBuff > 0, property => property.BuffIndex);
        var sortie = new FestivalSortie(chosen.Stage, Squads.Of(team), chosen.Floor.Tier)
        {
            PilotBuffs = [.. today[true]],
            MonsterBuffs = [.. today[false]],
        };
        Game.instance.Run(Battle.StartBattle(sortie, refused: () => ClosePage(this)));
    }
}
