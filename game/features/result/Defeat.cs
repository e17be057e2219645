using Tideward.Features.Garage;
using Tideward.Features.Strength.Remedies;

namespace Tideward.Features.Result;

/// <summary>A battle or map that is lost, or will be: what would have helped, and what the player can do from where she is.</summary>
/// <param name="stage">What she has lost, or will.</param>
/// <param name="sent">Those of her own pilots whom she sent. Nothing that she has would have helped a lent team.</param>
public sealed class Defeat(StageData stage, IEnumerable<int> sent)
{
    /// <summary>Whoever loses with so much of the power asked doesn't lack training.</summary>
    private const float Plenty = 1.2f;

    private readonly List<ProtoGirl> pilots =
        [.. sent.Select(pilot => DataCenter.Data.Girls.GetValueOrDefault(pilot)).OfType<ProtoGirl>()];

    /// <summary>The number of the stage.</summary>
    public int Stage => stage.ID;

    /// <summary>On a map each battle asks for its own.</summary>
    public int PowerAsked { private get; init; } = stage.GetRecommendedPower();

    /// <summary>
    /// That of all who fought, as if they were well. On a map each squad fights for itself, and the strongest that has fallen counts.
    /// </summary>
    public int Power { private get; init; } = DataTools.CombatEffectivenessValue(sent);

    /// <summary>Fights it once more; null where that cannot be.</summary>
    public Action? Again { get; init; }

    /// <summary>Leads through a door; null if she has to stay.</summary>
    public Action<ButtonOpenType>? LeaveFor { get; init; }

    /// <summary>Leads to where that team of hers can set out instead; null where it can't.</summary>
    public Action<int>? SendTeam { get; init; }

    /// <summary>
    /// The team whose place that one would take, also whoever has stayed at home for a guest. On a map the others go again.
    /// </summary>
    public IEnumerable<int> Relieved { private get; init; } = sent;

    /// <summary>All who fought, so also those who came along.</summary>
    public IEnumerable<int> Fighters { private get; init; } = sent;

    /// <summary>What the stage was about and she has missed, however well she fought for herself.</summary>
    public StagePartData.FailedCond LostBy { get; init; }

    /// <summary>A blow that she could have broken off has fallen.</summary>
    public bool HasMissedBreak { get; init; }

    public Loser Loser { get; init; }

    /// <summary>The team has fought by itself, and can fight again.</summary>
    public bool IsAutomatic => Again is not null && Loser == Loser.Team;

    /// <summary>Each of them has been told not to cast by herself.</summary>
    public bool IsEachSwitchedOff => Fighters.Any() && Fighters.All(LocalUserStorage.IsDisableAutoSkillByGirl.ContainsKey);

    /// <summary>What the fight teaches.</summary>
    public string Lesson => Script?.lesson ?? "";

    /// <summary>It teaches something, which she can try out at once.</summary>
    public bool Teaches => Again is not null && Lesson.Length > 0;

    /// <summary>Since she last won there.</summary>
    public bool IsFirst => DataCenter.Data.Stages.GetValueOrDefault(stage.ID) is not { Losses: > 1 };

    /// <summary>
    /// She has steered, and lost again with all the power asked. Then her team often wins by itself, unless there is a boss, whose blows
    /// have to be read.
    /// </summary>
    public bool MayRest => Again is not null && Loser == Loser.Player && !IsFirst && HasPower && Script?.IsBoss() == false
        && DataTools.CheckButtonOpen(ButtonOpenType.AutoBattle);

    /// <summary>The order that is known to help there, if it isn't in force.</summary>
    public GroupActionMode BetterOrder => BetterOrderIf(IsAutomatic);

    /// <summary>The same, for a team that is to fight by itself from now on.</summary>
    public GroupActionMode BetterOrderAlone => BetterOrderIf(isAutomatic: true);

    /// <summary>The same, for whoever is to steer from now on.</summary>
    public GroupActionMode BetterOrderAtHelm => BetterOrderIf(isAutomatic: false);

    /// <summary>Nothing but the order in force has lost it: to stay close, as an early lesson has it.</summary>
    public bool HasLostByGathering =>
        HasPower && BattleUI.groupMode == (int)GroupActionMode.Gather && BetterOrder != default(GroupActionMode);

    /// <summary>
    /// Whether it can be said how that is prevented. Who escorts somebody wins less often with her team around them, who holds out
    /// beside them more often.
    /// </summary>
    public bool IsLostBy(StagePartData.FailedCond way) => LostBy == way
        && (way != StagePartData.FailedCond.ProtectedDead || Script?.winCond.HasFlag(StagePartData.WinCond.TimeUp) == true);

    /// <summary>Those who have lost have the power that the stage asks for.</summary>
    public bool HasPower => HasShare(1);

    /// <summary>Another team of hers that is stronger, where these lack power; 0 for none.</summary>
    public int ReadyTeam => SendTeam is null || pilots.Count == 0 || DataTools.CombatEffectivenessValue(Relieved) >= PowerAsked ? 0
        : Enumerable.Range(1, DataCenter.FightingTeams).FirstOrDefault(IsReady);

    /// <summary>Something that would help at once.</summary>
    public Remedy? Remedy => MayLeave ? WayUp.NextFor(Helped.Strength) : null;

    /// <summary>The power that it promises.</summary>
    public int Gain => Remedy?.GainOf(Helped.Strength) ?? 0;

    /// <summary>She has nobody to take anybody's place, and could call somebody.</summary>
    public bool LacksHands => MayLeaveFor(ButtonOpenType.Recruit) && DataCenter.Data.Girls.Count <= pilots.Count
        && DataTools.GetItemNum(ItemIds.RecruitTicket) > 0;

    /// <summary>One of them could learn a skill.</summary>
    public bool HasNotes => MayLeave && pilots.Exists(static pilot => PilotGrowth.Of(pilot).HasFlag(PilotNews.Skill));

    public bool NeedsTraining => MayLeaveFor(ButtonOpenType.Bounties) && !HasShare(Plenty);

    /// <summary>They would mostly lose, whoever steers. Where she has to stay, she can still train before she comes again.</summary>
    public bool IsTooWeak => pilots.Count > 0 && !HasShare(StagePower.Enough) && DataTools.CheckButtonOpen(ButtonOpenType.Bounties);

    /// <summary>She can fight again, and not alone.</summary>
    private bool MayOrder => Again is not null && pilots.Count > 1;

    private bool MayLeave => LeaveFor is not null && pilots.Count > 0;

    private StagePartData? Script => DatasManager.TryGet1<StagePartData>(
        DatasManager.TryGet1<BattleData>(stage.BattleID.FirstOrDefault())?.BattleCompileID ?? 0);

    /// <summary>Several may have gone ashore. Who belongs to none counts as one of the first.</summary>
    private IEnumerable<IGrouping<int, ProtoGirl>> Teams => pilots.GroupBy(static pilot => Enumerable.Range(1, DataCenter.FightingTeams)
        .FirstOrDefault(team => DataCenter.GetBattleGroupByIndex(team).Contains(pilot.Id), WayUp.FirstTeam));

    /// <summary>
    /// The hangar helps one team at a time. The first fights for the story: a team with empty places would always gain more, and take
    /// all that the first needs.
    /// </summary>
    private (int Number, UnusedStrength Strength) Helped => field.Strength is not null ? field : field = Teams
        .Select(team => (Number: team.Key, Strength: StrengthOf(team.Key, [.. team])))
        .Select(team => (Team: team, Gain: WayUp.InTheHangar(team.Strength)?.GainOf(team.Strength) ?? 0))
        .MaxBy(each => (each.Gain > 0 && each.Team.Number == WayUp.FirstTeam, each.Gain)).Team;

    /// <summary>Whether that team has all the power asked. With a little less it may be told next what lies unused.</summary>
    public bool LacksNothing(int team) => DataTools.CombatEffectivenessValue(team) >= stage.GetRecommendedPower();

    /// <summary>Nothing is known to help there more than this order. Else she would be sent from one to the other and back.</summary>
    public bool MayTry(GroupActionMode order) =>
        Script?.bestOrder == default(GroupActionMode) && MayOrder && !IsAutomatic && BattleUI.groupMode != (int)order;

    /// <summary>Her team casts by itself from now on. Who is the only one not to stays so.</summary>
    public void LetCast()
    {
        Battle.IsAutoSkill = true;
        if (!IsEachSwitchedOff)
            return;
        foreach (var pilot in Fighters)
            LocalUserStorage.IsDisableAutoSkillByGirl.Remove(pilot);
        LocalUserStorage.Flush();
    }

    /// <summary>Changes something, and fights once more.</summary>
    public void FightAgain(Action change)
    {
        change();
        Again!();
    }

    /// <summary>There the lesson of whoever is too weak goes on. The hangar shows the team that has lost.</summary>
    public void Prepare(ButtonOpenType door)
    {
        WayUp.Walk(Helped.Number, Gain);
        if (door == ButtonOpenType.Mecha)
            GaragePage.NextTeam = Helped.Number;
        LeaveFor!(door);
    }

    private GroupActionMode BetterOrderIf(bool isAutomatic) =>
        MayOrder ? Battles.Flow.BetterOrder.Of(stage, stage.BattleID.FirstOrDefault(), isAutomatic) : default;

    private bool MayLeaveFor(ButtonOpenType door) => MayLeave && DataTools.CheckButtonOpen(door);

    private bool HasShare(float share) => pilots.Count > 0 && Power >= share * PowerAsked;

    private bool IsReady(int team) => DataCenter.GetBattleGroupByIndex(team).Where(id => id != 0).ToList() is [_, ..] others
        && !pilots.Exists(pilot => others.Contains(pilot.Id))
        && others.TrueForAll(id => Formations.IsFree(DataCenter.Data.WidgetGroup[DataCenter.Data.Girls[id].WidgetGroupId]))
        && DataTools.CombatEffectivenessValue(others) is var power && !StagePower.IsTooWeak(power, stage.GetRecommendedPower())
        && power > DataTools.CombatEffectivenessValue(Relieved);

    /// <summary>One of her own teams may have a place left, but to a duel a pilot goes alone.</summary>
    private UnusedStrength StrengthOf(int team, List<ProtoGirl> members) =>
        stage.SceneSubType != SceneSubType.DuelChallenge
        && DataCenter.GetBattleGroupByIndex(team).Where(id => id != 0).ToHashSet().SetEquals(members.Select(pilot => pilot.Id))
            ? UnusedStrength.OfTeam(team)
            : new(members);
}
