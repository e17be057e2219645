namespace Tideward.Map;

// From an encounter, by way of the readiness page, to its battles.
public sealed partial class MapInfoPage
{
    private const float HintSeconds = 0.5f;

    private const int SpoilsText = 10019782, NoSpoilsText = 10019783;

    /// <summary>What the page is shown with after a battle that had no result page.</summary>
    internal static readonly object BriefWin = new();

    /// <summary>
    /// How far left of the middle the centre of the free space beside the readiness page lies, in half heights.
    /// </summary>
    private const float BesideThePage = 0.925f;

    private void Meet(Encounter encounter)
    {
        var squad = encounter.Squad;
        var readiness = new EncounterReadiness(this, encounter);
        var goesAtOnce = readiness.DoNotShowThis || map!.prologueManager is not null;
        var isBrief = !goesAtOnce && NavController.navSceneData!.navStatisticsDatas.Count > 0
            && !encounter.Battles.Exists(battle => battle.battleIndex == stage.BattleID[0]);
        Client.dummy = squad.Dummy;
        if (squad.Dummy)
            Client.storyGirlIndices = [.. squad.Pilots];
        else
            Client.FightingGroupID = Client.deployDictionary[squad.uniqueIndex];
        if (!map!.navCameraController.Area.InVisual(encounter.Place))
            map.navCameraController.ExchangeTotalArea();
        var aside = goesAtOnce || isBrief ? 0 : NavCameraController.minCameraSize * BesideThePage;
        map.navCameraController.AddCommand(new(
            encounter.Place + Vector3.UnitX * aside, NavCameraController.minCameraSize, HintSeconds, MayLeave: aside > 0));
        ui.MakeRoom(true);
        Game.instance.Run(Approach());

        IEnumerator<Wait> Approach()
        {
            yield return Wait.RealSeconds(HintSeconds);
            if (!map.IsAlive())
                yield break;
            if (goesAtOnce)
                ChangeToBattle(encounter, refused: () => ShowPage<ReadinessPage>(readiness));
            else if (isBrief)
                ShowStrip();
            else
                ShowPage<ReadinessPage>(readiness);
        }

        void ShowStrip()
        {
            LookAround(null);
            map.workingPeriod = MapPeriod.View;
            ui.Meeting.Show(
                encounter, map, start: () => ChangeToBattle(encounter, refused: ui.Meeting.Arm),
                details: () => ShowPage<ReadinessPage>(readiness), aside: () => LookAround(ShowStrip));
        }
    }

    /// <summary>What the last battle has brought.</summary>
    private static void TellOfSpoils()
    {
        if (NavController.navSceneData?.navStatisticsDatas is not [.., var last] battles)
            return;
        var spoils = string.Join(
            '、', (last.protoViewItems ?? []).Select(item => $"{DataTools.GetItemName(item.Id)} ×{item.Num}"));
        UGUITools.ShowFloatWords(
            DataTools.GetLanguageString(spoils.Length > 0 ? SpoilsText : NoSpoilsText, battles.Count, spoils));
    }

    /// <summary>The player can put the readiness page aside to look at the map, and bring it back.</summary>
    private void LookAround(Action? back)
    {
        if (!map.IsAlive() || map.workingPeriod == MapPeriod.Ended)
            return;
        map.workingPeriod = back is null ? MapPeriod.Battle : MapPeriod.View;
        ui.OfferFight(back);
    }

    private Squads SquadsOf(NavPlayer squad) =>
        (squad.Dummy ? Squads.OfStory([.. squad.Pilots]) : Squads.Of(Client.deployDictionary[squad.uniqueIndex])) with
        { States = NavController.States };

    private void ChangeToBattle(Encounter encounter, Action refused)
    {
        var screen = map!.navCameraController.Lens.WorldToScreen(encounter.Place).XY();
        Game.instance.Run(Battle.StartBattle(
            new MapSortie(stage, SquadsOf(encounter.Squad), encounter.Battles, encounter.IsSurprise, screen), refused));
    }

    /// <summary>Before an encounter, which the squad that stands there has to fight.</summary>
    private sealed class EncounterReadiness(MapInfoPage page, Encounter encounter) : Readiness(page.stage)
    {
        public override IReadOnlyList<ReadyBattle> Battles { get; } = encounter.Battles.ConvertAll(battle => new ReadyBattle(
            battle.battleIndex, page.map!.GetAI(battle.enemyIndex)?.Pin.Face, battle.enemyBuffvalues));

        public override IReadOnlyList<ReadyTeam> Teams
        {
            get
            {
                var squad = encounter.Squad;
                return [new(page.SquadsOf(squad), squad.Team)];
            }
        }

        public override bool WarnsOfWeakness => false;
        public override bool IsMeeting => true;
        public override bool CanRearrange => false;
        public override Action GiveUp => page.Quit;

        /// <summary>After a look at the map she finds the page as she has left it.</summary>
        public override void Focus(bool isOpen)
        {
            var left = isOpen ? null : GetUIPage<ReadinessPage>()!.ui.Place;
            page.LookAround(isOpen ? null : () => ShowPage<ReadinessPage>(this, () => GetUIPage<ReadinessPage>()!.ui.Place = left));
        }

        public override void Start(ReadyTeam team, Action? refused = null) =>
            page.ChangeToBattle(encounter, refused ?? (() => { }));
    }
}
