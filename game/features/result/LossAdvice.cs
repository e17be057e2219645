using FailedCond = Tideward.Battles.Flow.StagePartData.FailedCond;

namespace Tideward.Features.Result;

/// <summary>
/// After a lost battle or map, and before one that will be lost: one thing that would help, and a button that leads there. Nothing is
/// advised that the player can't do then and there.
/// </summary>
public sealed class LossAdvice : Component
{
    private const int ReadyText = 10050004, StrongerText = 10050005;

    [Part] private Node usual = null!, dodge = null!, unbroken = null!, engage = null!, gather = null!, avoid = null!;
    [Part] private Node ports = null!, skills = null!, uncast = null!, silent = null!, ready = null!, lesson = null!, train = null!;
    [Part] private Node helm = null!, weak = null!, steer = null!, rest = null!;
    [Part] private Node guard = null!, guardOn = null!, guardLater = null!;
    [Part] private Node hurry = null!, hurryOn = null!, hurryLater = null!, hold = null!, holdOn = null!, holdLater = null!;

    /// <summary>Where the automatic fight has lost since the game was started. There she has been told to steer.</summary>
    private static readonly HashSet<int> LostAlone = [];

    static LossAdvice() => World.Resetting += LostAlone.Clear;

    /// <summary>The button of what is advised, if that has one.</summary>
    public Button? Way { get; private set; }

    /// <summary>
    /// The first that holds is given. What the first fights teach comes before all that she has and has not used, at the first defeat
    /// there. An order to the team comes after that, and only where it is known to help. But where she had the power, and her team stayed
    /// close though that loses, nothing helps more.
    /// </summary>
    private Advice[] InOrder =>
    [
        new(uncast, static loss => loss.IsAutomatic && !Battle.IsAutoSkill, LetCast),
        new(uncast, static loss => loss.Loser == Loser.Team && !Battle.IsAutoSkill),
        new(silent, static loss => loss is { IsAutomatic: true, IsEachSwitchedOff: true }, LetCast),
        new(silent, static loss => loss is { Loser: Loser.Team, IsEachSwitchedOff: true }),
        new(ready, static loss => loss.ReadyTeam != 0, static loss => loss.SendTeam!(loss.ReadyTeam)),
        new(engage, static loss => loss is { IsAutomatic: true, HasLostByGathering: true }, GiveOrder),
        new(helm, static loss => loss.IsAutomatic && loss.HasPower, TakeHelm),
        new(lesson, static loss => loss is { Teaches: true, IsFirst: true, IsAutomatic: true }, TakeHelm),
        new(lesson, static loss => loss is { Teaches: true, IsFirst: true, BetterOrder: not default(GroupActionMode) }, GiveOrder),
        new(lesson, static loss => loss is { Teaches: true, IsFirst: true }),
        .. Orders.Select(order => new Advice(order.Value, loss => loss.HasLostByGathering && loss.BetterOrder == order.Key, GiveOrder)),
        .. WayUp.Remedies.Select(remedy => new Advice(Node.Find(remedy.Advice)!, loss => loss.Remedy == remedy, remedy.Door)),
        new(ports, static loss => loss.LacksHands, ButtonOpenType.Recruit),
        new(skills, static loss => loss.HasNotes, ButtonOpenType.Pilot),
        .. Orders.Select(order => new Advice(order.Value, loss => loss.BetterOrder == order.Key, GiveOrder)),
        new(weak, static loss => loss is { IsAutomatic: true, NeedsTraining: true }, ButtonOpenType.Bounties),
        new(steer, static loss => loss.IsAutomatic, TakeHelm),
        new(weak, static loss => loss is { Loser: Loser.Team, IsTooWeak: true }),
        new(steer, static loss => loss.Loser == Loser.Team),
        new(rest, static loss => loss.MayRest && !LostAlone.Contains(loss.Stage), LetFight),
        .. Against(FailedCond.ProtectedDead, guard, guardOn, guardLater, GroupActionMode.Gather),
        .. Against(FailedCond.TimeUp, hurry, hurryOn, hurryLater, GroupActionMode.Normal),
        .. Against(FailedCond.EnemiesReachDestination, hold, holdOn, holdLater, GroupActionMode.Normal),
        new(unbroken, static loss => loss.HasMissedBreak),
        new(train, static loss => loss is { NeedsTraining: true, Teaches: true }, ButtonOpenType.Bounties),
        new(usual, static loss => loss.NeedsTraining, ButtonOpenType.Bounties),
        new(lesson, static loss => loss.Teaches),
        new(dodge, static _ => true),
    ];

    private Dictionary<GroupActionMode, Node> Orders => new()
    {
        [GroupActionMode.Normal] = engage,
        [GroupActionMode.Gather] = gather,
        [GroupActionMode.Avoid] = avoid,
    };

    public void Show(Defeat loss)
    {
        if (loss.Loser == Loser.Team)
            LostAlone.Add(loss.Stage);
        var advice = Array.Find(InOrder, advice => advice.Holds(loss))!;
        foreach (var line in Node.Children)
            line.Active = line == advice.Line;
        Write(advice.Line, loss);
        var go = advice.Line.Require<Button>("go");
        go.Node.Active = advice.Deed is not null;
        go.IsAnswer = true;
        go.OnClick = _ => advice.Deed?.Invoke(loss);
        Way = go.Node.Active ? go : null;
    }

    /// <summary>Only the automatic fight casts for her, and she may have ended it when all was lost.</summary>
    private static void LetCast(Defeat loss) => loss.FightAgain(() =>
    {
        Battle.IsAutoFight = true;
        loss.LetCast();
    });

    /// <summary>What she has ordered while she steered may be what loses it for a team alone.</summary>
    private static void LetFight(Defeat loss)
    {
        if (loss.BetterOrderAlone is not default(GroupActionMode) and var order)
            BattleUI.groupMode = (int)order;
        LetCast(loss);
    }

    /// <summary>Before an automatic fight nobody has told her which order wins it at the helm.</summary>
    private static void TakeHelm(Defeat loss)
    {
        if (loss.BetterOrderAtHelm is not default(GroupActionMode) and var order)
            BattleUI.groupMode = (int)order;
        loss.FightAgain(() => Battle.IsAutoFight = false);
    }

    private static void GiveOrder(Defeat loss) => GiveOrder(loss, loss.BetterOrder);

    /// <summary>It is known to help whoever has steered, and she may have taken or let go of the helm when all was lost.</summary>
    private static void GiveOrder(Defeat loss, GroupActionMode order) =>
        loss.FightAgain(() => (Battle.IsAutoFight, BattleUI.groupMode) = (loss.IsAutomatic, (int)order));

    /// <summary>Of a fight that was lost so, her own hull tells nothing.</summary>
    /// <param name="on">For whoever has given the order, or can't.</param>
    /// <param name="later">The same, if she is weak, too.</param>
    /// <param name="order">The one under which it happens least.</param>
    private static Advice[] Against(FailedCond way, Node line, Node on, Node later, GroupActionMode order) =>
    [
        new(line, loss => loss.IsLostBy(way) && loss.MayTry(order), loss => GiveOrder(loss, order)),
        new(later, loss => loss.IsLostBy(way) && loss.NeedsTraining, ButtonOpenType.Bounties),
        new(on, loss => loss.IsLostBy(way)),
    ];

    /// <summary>What only this defeat can tell.</summary>
    private void Write(Node line, Defeat loss)
    {
        if (line == ready)
        {
            line.Require<Label>("text").Text = DataTools.GetLanguageString(
                loss.LacksNothing(loss.ReadyTeam) ? ReadyText : StrongerText, DataTools.GetChinaeseNummber(loss.ReadyTeam));
        }

        if (line == lesson)
            line.Require<Label>("text").Text = loss.Lesson;
        if (line == lesson && (loss.IsAutomatic ? helm : Orders.GetValueOrDefault(loss.BetterOrder)) is { } change)
            line.Require<Label>("go/Text").Text = change.Require<Label>("go/Text").Text;
        if (loss.Gain > 0)
            line.Find("gain/number")?.Get<Label>()?.Text = $"+{loss.Gain:N0}";
    }

    /// <param name="Line">What it says.</param>
    /// <param name="Holds">Whether it would have helped, and can be done.</param>
    /// <param name="Deed">What the button beside it does; without one there is none.</param>
    private sealed record Advice(Node Line, Func<Defeat, bool> Holds, Action<Defeat>? Deed = null)
    {
        /// <param name="door">Where the player can do it.</param>
        public Advice(Node line, Func<Defeat, bool> holds, ButtonOpenType door)
            : this(line, holds, loss => loss.Prepare(door)) { }
    }
}
