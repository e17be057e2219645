using Tideward.Features.Garage;
using Tideward.Features.Strength.Remedies;

namespace Tideward.Features.Result;

/// <summary>
/// After a lost battle or map, and before one that will be lost: one thing that the player has and has not used, and a button that
/// leads there. An order to the team is named last, and only where it is known to help. Nothing is advised that she can't do then and
/// there. The first fights each teach something, which comes before all that at the first defeat.
/// </summary>
public sealed class LossAdvice : Component
{
    [Part] private Node usual = null!, dodge = null!, unbroken = null!, engage = null!, gather = null!, avoid = null!;
    [Part] private Node ports = null!, skills = null!, uncast = null!, lesson = null!, train = null!;

    /// <summary>The button of what is advised, if that has one.</summary>
    public Button? Way { get; private set; }

    /// <param name="stage">What the player has lost, or will.</param>
    /// <param name="team">Those of her own pilots whom she sent. Nothing that she has would have helped a lent team.</param>
    /// <param name="again">Fights it once more; null where that cannot be.</param>
    /// <param name="leaveFor">Leads out of the result, and on through a door; null if she has to stay.</param>
    /// <param name="hasMissedBreak">A blow that she could have broken off has fallen.</param>
    /// <param name="hasNobodyCast">The team fought by itself, but was not to cast.</param>
    public void Show(
        StageData stage, IEnumerable<int> team, Action? again, Action<ButtonOpenType>? leaveFor, bool hasMissedBreak = false,
        bool hasNobodyCast = false)
    {
        var pilots = team.Select(pilot => DataCenter.Data.Girls.GetValueOrDefault(pilot)).OfType<ProtoGirl>().ToList();
        var script = ScriptOf(stage);
        var order = script?.bestOrder ?? default;
        var teaches = again is not null && script is { lesson.Length: > 0 };
        if (pilots.Count == 0)
            leaveFor = null;
        var (number, strength) = TeamToHelp(stage, pilots);
        hasNobodyCast &= again is not null;
        var better = again is not null && pilots.Count > 1 && BattleUI.groupMode != (int)order ? LineOf(order) : null;
        var (line, door, gain) = hasNobodyCast ? (uncast, default, 0)
            : teaches && LossesAt(stage) <= 1 ? (better ?? lesson, default, 0)
            : leaveFor is null ? default
            : FindUnused(pilots, strength);
        line ??= better;
        if (line is null && !hasMissedBreak && leaveFor is not null && IsOpen(ButtonOpenType.Bounties))
            (line, door) = (teaches ? train : usual, ButtonOpenType.Bounties);
        line ??= hasMissedBreak ? unbroken : teaches ? lesson : dodge;
        if (line == lesson)
            line.Require<Label>("text").Text = script!.lesson;
        foreach (var each in Node.Children)
            each.Active = each == line;
        var go = line.Require<Button>("go");
        Way = go.Node.Active ? go : null;
        go.IsAnswer = true;
        go.OnClick = _ =>
        {
            if (door == default)
            {
                if (hasNobodyCast)
                    Battle.IsAutoSkill = true;
                else
                    BattleUI.groupMode = (int)order;
                again!();
                return;
            }

            // There the lesson goes on. The hangar shows the team that has lost.
            WayUp.Walk(number, gain);
            if (door == ButtonOpenType.Mecha)
                GaragePage.NextTeam = number;
            leaveFor!(door);
        };
    }

    /// <summary>Something that would help at once, the door behind which it lies, and the power that it promises.</summary>
    private (Node? Line, ButtonOpenType Door, int Gain) FindUnused(List<ProtoGirl> pilots, UnusedStrength strength)
    {
        if (WayUp.NextFor(strength) is { } remedy)
        {
            var (line, gain) = (Node.Find(remedy.Advice)!, remedy.GainOf(strength));
            if (gain > 0)
                line.Require<Label>("gain/number").Text = $"+{gain:N0}";
            return (line, remedy.Door, gain);
        }

        return IsOpen(ButtonOpenType.Recruit) && DataCenter.Data.Girls.Count <= pilots.Count
            && DataTools.GetItemNum(ItemIds.RecruitTicket) > 0 ? (ports, ButtonOpenType.Recruit, 0)
            : pilots.Exists(static pilot => PilotGrowth.Of(pilot).HasFlag(PilotNews.Skill)) ? (skills, ButtonOpenType.Pilot, 0)
            : default;
    }

    /// <summary>
    /// Several teams may have gone ashore, and the hangar helps one at a time. The first fights for the story: a team with empty
    /// places would always gain more, and take all that the first needs.
    /// </summary>
    private static (int Number, UnusedStrength Strength) TeamToHelp(StageData stage, List<ProtoGirl> pilots) => pilots
        .GroupBy(TeamOf)
        .Select(team => (Number: team.Key, Strength: StrengthOf(stage, team.Key, [.. team])))
        .DefaultIfEmpty((Number: WayUp.FirstTeam, Strength: new UnusedStrength([])))
        .Select(team => (Team: team, Gain: WayUp.InTheHangar(team.Strength)?.GainOf(team.Strength) ?? 0))
        .MaxBy(each => (each.Gain > 0 && each.Team.Number == WayUp.FirstTeam, each.Gain)).Team;

    private static int TeamOf(ProtoGirl pilot) => Enumerable.Range(1, DataCenter.FightingTeams)
        .FirstOrDefault(team => DataCenter.GetBattleGroupByIndex(team).Contains(pilot.Id), WayUp.FirstTeam);

    /// <summary>One of her own teams may have a place left, but to a duel a pilot goes alone.</summary>
    private static UnusedStrength StrengthOf(StageData stage, int team, List<ProtoGirl> pilots) =>
        stage.SceneSubType != SceneSubType.DuelChallenge
        && DataCenter.GetBattleGroupByIndex(team).Where(id => id != 0).ToHashSet().SetEquals(pilots.Select(pilot => pilot.Id))
            ? UnusedStrength.OfTeam(team)
            : new(pilots);

    private static StagePartData? ScriptOf(StageData stage) => DatasManager.TryGet1<StagePartData>(
        DatasManager.TryGet1<BattleData>(stage.BattleID.FirstOrDefault())?.BattleCompileID ?? 0);

    /// <summary>Since she last won there, with the one of which the page speaks.</summary>
    private static int LossesAt(StageData stage) => DataCenter.Data.Stages.GetValueOrDefault(stage.ID)?.Losses ?? 0;

    private Node? LineOf(GroupActionMode order) => order switch
    {
        GroupActionMode.Normal => engage,
        GroupActionMode.Gather => gather,
        GroupActionMode.Avoid => avoid,
        _ => null,
    };

    private static bool IsOpen(ButtonOpenType feature) => DataTools.CheckButtonOpen(feature);
}
