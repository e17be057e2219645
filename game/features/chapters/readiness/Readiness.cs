using Tideward.Features.Garage;

namespace Tideward.Features.Chapters;

/// <summary>
/// What the readiness page shows before a battle, and what starting does. This is a plain stage, to which the player sends one of
/// her own teams; a way of fighting that differs has a subclass beside its <see cref="Sortie"/>.
/// </summary>
/// <param name="sortie">A plain one if there is none.</param>
/// <param name="focus">Told when the page opens and closes.</param>
public class Readiness(StageData stage, Func<Squads, Sortie>? sortie = null, Action<bool>? focus = null)
{
    private const string doNotShowKey = "DoNotShowReadinessUI";
    private const int DuelText = 10012015, ToHangarText = 10010936;

    private (int Team, int Place) tapped;

    public StageData Stage => stage;

    /// <summary>
    /// The player wants the battles of this stage to begin without the page, until midnight or until she has lost there.
    /// </summary>
    public bool DoNotShowThis
    {
        get
        {
            if (Preferences.GetString(Key) == Today)
                return true;
            Preferences.Remove(Key);
            return false;
        }
        set
        {
            if (value)
                Preferences.Set(Key, Today);
            else
                Preferences.Remove(Key);
        }
    }

    /// <summary>The number of the team that goes without the page, 0 if none was chosen.</summary>
    public int StandingTeam
    {
        get => DoNotShowThis ? Preferences.GetInt(TeamKey) : 0;
        set => Preferences.Set(TeamKey, value);
    }

    /// <summary>What is ahead, a tab each.</summary>
    public virtual IReadOnlyList<ReadyBattle> Battles => [new(stage.BattleID[0])];

    /// <summary>Whom the player can send, a tab each.</summary>
    public virtual IReadOnlyList<ReadyTeam> Teams =>
    [
        .. Enumerable.Range(1, DataCenter.FightingTeams)
            .Where(team => team == 1 || DataCenter.GetBattleGroupCountByIndex(team) > 0)
            .Select(team => new ReadyTeam(Squads.Of(team), team) { Guests = Guests }),
    ];

    /// <summary>All teams go, one after the other, and not the chosen one alone.</summary>
    public virtual bool IsRelay => false;

    /// <summary>
    /// Without a stroke for a minute, the battle begins. Who sends several teams has more to arrange, and whoever is met on a map may
    /// have come while the player is away.
    /// </summary>
    public virtual bool StartsByItself => !IsRelay && !IsMeeting;

    /// <summary>What earlier attempts have left of the monsters' life. Without any, their life is not shown.</summary>
    public virtual IReadOnlyList<ProtoBattleMonsterStatus> Wounds => [];

    /// <summary>Asks again when the team is much weaker than recommended.</summary>
    public virtual bool WarnsOfWeakness => true;

    /// <summary>Whether the page comes before the player has asked for a fight, so that she has to read whom she meets.</summary>
    public virtual bool IsMeeting => false;

    /// <summary>Whether a tap on a pilot leads to where the team can be changed.</summary>
    public virtual bool CanRearrange => true;

    /// <summary>Whether she could fight there as things stand.</summary>
    public virtual bool LetsIn(int pilot) => true;

    /// <summary>On a stage map, where giving up the battle is giving up the stage.</summary>
    public virtual Action? GiveUp => null;

    private int[] Guests => DatasManager.TryGet1<BattleData>(stage.BattleID.FirstOrDefault())?.ScenarioGirl ?? [];

    private static string Today => DataCenter.Data.ServerTime.ToLongDateString();

    /// <summary>Several players can share a machine.</summary>
    private string Key => $"{doNotShowKey}{stage.ID}_{DataCenter.Data.User?.UserId}";

    private string TeamKey => $"{Key}Team";

    /// <summary>What may drop in a battle. A stage without a map is this one battle, in which its own drops fall too.</summary>
    public virtual IEnumerable<int> DropsOf(BattleValueData? battle) =>
        (battle?.AwardProview ?? []).Union(stage.MapID == 0 ? stage.AwardProview : []);

    /// <summary>The same, each in the quality of the row that it falls from.</summary>
    public IEnumerable<Goods> SpoilsOf(BattleValueData? battle) => DropsOf(battle).SelectMany(
        id => Goods.Promised([id], stage.AwardProview.Contains(id) ? stage.Drop : battle?.Drop ?? 0));

    /// <summary>Before the next try the player sees whom she sends against whom, even if she has put the page away.</summary>
    public static void NoteLoss(StageData stage) => new Readiness(stage).DoNotShowThis = false;

    /// <summary>False once what the player wanted to fight is over.</summary>
    public virtual bool IsStillOn => stage.IsOfToday()
        && (!stage.IsOnOfferForATime() || DataCenter.Data.protoAreaMission.ContainsKey(stage.ID));

    /// <summary>From now on this team goes without the page.</summary>
    public void PutAway(ReadyTeam team) => (DoNotShowThis, StandingTeam) = (true, team.Number);

    public virtual void Focus(bool isOpen) => focus?.Invoke(isOpen);

    /// <summary>The player is back from the page to which <see cref="Rearrange"/> has led her.</summary>
    public virtual void TakeNewTeams() { }

    /// <summary>Leads to where the player can change the team, and shows the pilot whom she has tapped.</summary>
    public void Rearrange(ReadyTeam team, int place)
    {
        tapped = (team.Squads.Team, place);
        Rearrange();
        tapped = default;
    }

    /// <summary>From the hangar the player can only come back to the stage.</summary>
    public virtual void Rearrange()
    {
        if (!DataTools.CheckButtonOpen(ButtonOpenType.Mecha))
        {
            DataTools.ShowButtonLockAlert(DataTools.GetButtonOpenTypeString(ButtonOpenType.Mecha));
            return;
        }

        (GaragePage.NextTeam, GaragePage.NextPlace) = tapped;
        OLUIPage.ShowPage<GaragePage>(new GaragePage.InitData { state = GaragePage.Purpose.StageMap, isForReadiness = true });
    }

    /// <summary>False after it has told the player what keeps the team at home. To a duel she sends one pilot alone.</summary>
    public virtual bool Check(ReadyTeam team)
    {
        if (stage.SceneSubType != SceneSubType.DuelChallenge || team.Pilots.Count <= 1)
            return !WidgetGroupTools.CheckEmptyWidget(team.Squads.Groups);
        UGUITools.Ask(DuelText, Rearrange, ok: ToHangarText, refusal: InterfaceSound.Locked);
        return false;
    }

    /// <param name="refused">Runs if the player stays where she is after all.</param>
    public virtual void Start(ReadyTeam team, Action? refused = null)
    {
        WayUp.SetOut();
        Game.instance.Run(Battle.StartBattle(sortie?.Invoke(team.Squads) ?? new StageSortie(stage, team.Squads), refused));
    }

    /// <summary>Lets the player choose the team. An event can have a page of its own look.</summary>
    public virtual void Show() => OLUIPage.ShowPage<ReadinessPage>(this);
}

/// <param name="Battle">A row of <see cref="BattleData"/>.</param>
/// <param name="Face">Who stands for it on a stage map.</param>
/// <param name="Strength">What the map has left these enemies of theirs.</param>
public sealed record ReadyBattle(int Battle, Sprite? Face = null, float Strength = 1);
