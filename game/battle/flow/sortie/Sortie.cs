namespace Tideward.Battles.Flow;

/// <summary>
/// One way of fighting on a stage, from the request to the page after it. Every way is a subclass in the folder of its feature,
/// and what it does not override is as on a plain stage. It keeps nothing of its battle, so that it can be started again.
/// </summary>
public abstract class Sortie
{
    private const int LeaveQuestionText = 10011566, HandInQuestionText = 10019604;

    private static readonly float[] DefaultRatios = [0.1373f, 0.001f, 1, 1, 1];

    /// <param name="battleId">0 for the first battle of the stage.</param>
    protected Sortie(StageData stage, Squads squads, int battleId = 0)
    {
        Stage = stage;
        Squads = squads;
        BattleId = battleId > 0 ? battleId : stage.BattleID.FirstOrDefault();
        if (DatasManager.Get<BattleData>(BattleId) is not { } row)
            return;
        Script = DatasManager.Get<StagePartData>(row.BattleCompileID) ?? Script;
        Values = DatasManager.DataUtils.GetBattleValueData(row, stage.GetLevel());
        Guests = row.ScenarioGirl;
    }

    public StageData Stage { get; }
    public Squads Squads { get; }
    public int BattleId { get; }

    /// <summary>A battle whose script is missing gets the empty one, which ends at once.</summary>
    public StagePartData Script { get; set; } = new();

    public BattleValueData? Values { get; }

    /// <summary>Story pilots who join the squad; exactly four replace it.</summary>
    public int[] Guests { get; } = [];

    /// <summary>Factors for a monster's properties, in the order of its row.</summary>
    public float[] MonsterRatios => Values?.MonsterPara ?? DefaultRatios;

    /// <summary>Rows of <see cref="BuffData"/> that each side gets on top of those of the script.</summary>
    public int[] PilotBuffs { get; init; } = [];
    public int[] MonsterBuffs { get; init; } = [];

    /// <summary>What earlier attempts have left of each monster's life, by its place in the script.</summary>
    public IReadOnlyList<ProtoBattleMonsterStatus> Wounds { get; init; } = [];

    /// <summary>Monsters keep their <see cref="Wounds"/>, and a wave that comes again brings only those who still live.</summary>
    public virtual bool KeepsWounds => false;

    /// <summary>Whether its result is that of the stage. A battle on a stage map is only one of several.</summary>
    public virtual bool DecidesStage => true;

    /// <summary>Whether the server hears of it, which ends a run that it still holds.</summary>
    public virtual bool IsReported => true;

    /// <summary>Whether only the damage to the bosses counts. Giving up is then a normal end, and no defeat.</summary>
    public virtual bool IsDamageRace => false;

    /// <summary>What the player is asked before she leaves: it says what that means.</summary>
    public virtual string LeaveQuestion => DataTools.GetLanguageString(IsDamageRace ? HandInQuestionText : LeaveQuestionText);

    /// <summary>A lost battle can be fought again from its result.</summary>
    public virtual bool IsRepeatable => DecidesStage && !IsDamageRace;

    /// <summary>A lost battle leads to a page from which the player can go and prepare for the next attempt.</summary>
    public virtual bool MayPrepare => IsRepeatable;

    /// <summary>After a loss the player may call other players to the boss.</summary>
    public virtual bool MayCallForHelp => false;

    /// <summary>A duel with <see cref="LineUpRivals"/>.</summary>
    public virtual bool IsPVPStage => false;

    /// <summary>A duel with a mirror of the player's own squad.</summary>
    public virtual bool IsCountryWar => false;

    /// <summary>The rivals of a duel come one at a time, and fight by their weapons alone.</summary>
    public virtual bool IsRelay => false;

    /// <summary>All battles of an encounter that is fought in one go, and how many of them are over.</summary>
    public virtual IReadOnlyList<StagePartData> Series => [Script];
    public virtual int Round => 0;

    /// <summary>The pilots are not there yet when the battle opens.</summary>
    public virtual bool WalksIn => Round == 0;

    public virtual string Scene => Script.scene;
    public virtual int Music => 0;

    /// <summary>Factors for all properties of a side.</summary>
    public virtual float PilotStrength => 1 + DataTools.GetLunchStrength(Stage.ID);
    public virtual float MonsterStrength => 1;

    /// <summary>Where the transition into the battle opens from, in pixels.</summary>
    public virtual Vector2 Origin => FloorAbove.Instance.SortiePoint;

    /// <summary>The event for which the stage is fought, 0 for none.</summary>
    protected virtual int ActivityId => 0;

    public GirlCreation[] LineUp() => Squads.LineUp(Guests);

    /// <summary>The player's own second team, or the first if there is no second.</summary>
    public virtual IEnumerable<GirlCreation> LineUpRivals() =>
        Squads.Of(DataCenter.Data.BattleGroup.ContainsKey(2) ? 2 : 1).LineUp([]);

    /// <summary>Asks the server for the battle. One that it need not know of has no request.</summary>
    public virtual HttpManager.Operation? Begin() =>
        ServerManager.BattleStart(Stage.ID, BattleId, Squads.TeamId, ActivityId, Squads.Groups);

    /// <summary>How much stronger than its row a monster is in one of its properties.</summary>
    public virtual float GrowthOf(MonsterData monster, string property) => 1;

    /// <summary>A boss has come and does not act yet.</summary>
    public virtual void Meet(MonsterUnit boss) { }

    /// <summary>Tells the server how it went.</summary>
    public virtual HttpManager.Operation? Report(Outcome outcome)
    {
        var tally = outcome.IsWon ? outcome.Tally : default;
        return ServerManager.BattleEnd(
            outcome.IsWon, outcome.Stars, outcome.Pilots, tally.Kills, tally.HardestHit, tally.Damage, tally.Casts,
            tally.Seconds, ActivityId);
    }

    /// <summary>Whether a page tells how it went.</summary>
    public virtual bool HasResult(Outcome outcome) => Values is { Drop: >= 0 };

    /// <summary>Whether it counts as won, now that the server has answered.</summary>
    public virtual bool Settle(Outcome outcome) => outcome.IsWon;

    /// <summary>The battle that follows at once, without a page between them.</summary>
    public virtual Sortie? Next(Outcome outcome) => null;

    /// <summary>What the last button of the result says when a win leads to another page than usual.</summary>
    public virtual string? WayBack => null;

    /// <summary>Starts to load the page of <see cref="Return"/> while the result is still on the screen.</summary>
    public virtual void PreLoad() { }

    /// <summary>Shows the page that the battle leads back to, and ends when it is there.</summary>
    public abstract IEnumerator<Wait> Return(bool won);

    /// <summary>Whether there is something to tell at that moment that the player has not heard.</summary>
    public bool HasStory(DataTools.DialogTrigger moment) => SceneAt(moment) > 0;

    /// <summary>Plays the story that the battle has for a moment, if any, and ends while the screen is black.</summary>
    /// <param name="clearScreen">Runs behind the fade into the story.</param>
    public IEnumerator<Wait> Tell(DataTools.DialogTrigger moment, Action clearScreen)
    {
        if (SceneAt(moment) is not (> 0 and var scene))
            yield break;
        var isTold = false;
        DataTools.TriggerDialog(scene, Stage.ID, clearScreen, () => isTold = true, stopBGM: true);
        yield return Wait.Until(() => isTold);
        HeardScenes.Note(Stage, scene);
    }

    /// <summary>0 for none that she has not heard.</summary>
    private int SceneAt(DataTools.DialogTrigger moment) =>
        DataTools.CheckDialog(moment, Stage.ID, BattleId) is > 0 and var scene && !HeardScenes.IsKnown(Stage, scene) ? scene : 0;

    /// <param name="data">What the page is shown with.</param>
    protected static IEnumerator<Wait> Show<TPage>(object? data = null)
        where TPage : OLUIPage, new()
    {
        var isShown = false;
        OLUIPage.ShowPage<TPage>(data, callback: () => isShown = true);
        yield return Wait.Until(() => isShown);
    }
}
