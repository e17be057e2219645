namespace Tideward.Map;

// From an encounter, by way of the readiness page, to its battles.
public sealed partial class MapInfoPage
{
    private const float HintSeconds = 0.5f;

    /// <summary>
    /// How far left of the middle the centre of the free space beside the readiness page lies, in half heights.
    /// </summary>
    private const float BesideThePage = 0.925f;

    private bool GoesAtOnce => ReadinessPage.DoNotShowThis || map!.prologueManager is not null;

    private void Meet(Encounter encounter)
    {
        var squad = encounter.Squad;
        Client.dummy = squad.Dummy;
        if (squad.Dummy)
            Client.storyGirlIndices = [.. squad.Pilots];
        else
            Client.FightingGroupID = Client.deployDictionary[squad.uniqueIndex];
        if (!map!.navCameraController.Area.InVisual(encounter.Place))
            map.navCameraController.ExchangeTotalArea();
        var aside = GoesAtOnce ? 0 : NavCameraController.minCameraSize * BesideThePage;
        map.navCameraController.AddCommand(
            new(encounter.Place + Vector3.UnitX * aside, NavCameraController.minCameraSize, HintSeconds));
        ui.MakeRoom(true);
        Game.instance.Run(Approach(encounter));
    }

    private IEnumerator<Wait> Approach(Encounter encounter)
    {
        yield return Wait.RealSeconds(HintSeconds);
        if (GoesAtOnce)
            ChangeToBattle(encounter, refused: () => Prepare(encounter));
        else
            Prepare(encounter);
    }

    private void Prepare(Encounter encounter)
    {
        ReadinessPage.InitData shown = null!;
        shown = new()
        {
            groupIndex = encounter.Squad.uniqueIndex + 1,
            stageIndex = stage.ID,
            battleIndices = encounter.Battles.ConvertAll(battle => battle.battleIndex),
            enemySprites = encounter.Battles.ConvertAll(battle => map!.GetAI(battle.enemyIndex)?.Pin.Face),
            warmBattleNum = false,
            giveUpAction = Quit,
            showAction = () => LookAround(null),
            hideAction = () => LookAround(() => ShowPage<ReadinessPage>(shown)),
        };
        shown.startAction = Start;
        ShowPage<ReadinessPage>(shown);

        void Start() => ChangeToBattle(encounter, refused: () => shown.startAction = Start);
    }

    /// <summary>She can put the readiness page aside to look at the map, and bring it back.</summary>
    private void LookAround(Action? back)
    {
        if (!map.IsAlive() || map.workingPeriod == MapPeriod.Ended)
            return;
        map.workingPeriod = back is null ? MapPeriod.Battle : MapPeriod.View;
        ui.OfferFight(back);
    }

    private void ChangeToBattle(Encounter encounter, Action refused)
    {
        var squads = (encounter.Squad.Dummy
            ? Squads.OfStory([.. encounter.Squad.Pilots])
            : Squads.Of(Client.FightingGroupID)) with
        { States = NavController.States };
        var screen = map!.navCameraController.Lens.WorldToScreen(encounter.Place).XY();
        Game.instance.Run(Battle.StartBattle(
            new MapSortie(stage, squads, encounter.Battles, encounter.IsSurprise, screen), refused));
    }
}
