/*
 * Turns a short list of verbs into departures from the way the base class plays. The constructor
 * reads the verbs once into fixed fields, and the overrides consult these whenever the base play
 * asks for a decision. Cost sways whom she aims at, MayFire and MayCast hold her attacks back, and
 * Leave, StepBack and Way change where she walks. A verb that isn't given leaves 0 or false, which
 * the branches take as not told.
 */
namespace Tideward.Harness.Balance.Hints;

/// <summary>
/// A beginner who does one thing that the game has told her. What her verbs mean stands in <c>tests/balance.hints</c>.
/// </summary>
internal sealed class ObedientHands : BeginnersHands
{
    /// <summary>What makes her cross the whole field for an enemy, and what only decides between two at hand.</summary>
    private const int Much = 500, Little = 20;

    private const int LooksInASecond = 10;
    private const float QuickReaction = 0.3f;
    private const float AtHerSide = 10, BehindItsBack = 12, OutOfReach = 30, Nearby = 3;

    /// <summary>Buffs of a copy among originals.</summary>
    private static readonly int[] Copied = [272401, 273201];

    /// <summary>
    /// Kinds of monsters in first, last, shut, behind and guard, a skill in under, distances along
    /// X in gap and near, seconds in late and swap, percent of life in leave.
    /// </summary>
    private readonly int order, first, last, shut, behind, under, guard, gap, near, late, leave, swap;
    private readonly bool open, original, bar, sideways, firm, save, point;
    private int looks;

    /// <param name="deed">Verbs between commas, each perhaps with a number: <c>first:2230,order:2</c>.</param>
    public ObedientHands(string deed)
    {
        // A verb without a number counts as 1, and one given twice throws here.
        var verbs = deed.Split(',').Select(verb => verb.Split(':')).ToDictionary(
            verb => verb[0], verb => verb.Length > 1 ? int.Parse(verb[1]) : 1);
        (order, first, last, shut) = (Take(nameof(order)), Take(nameof(first)), Take(nameof(last)), Take(nameof(shut)));
        (behind, under, guard, gap) = (Take(nameof(behind)), Take(nameof(under)), Take(nameof(guard)), Take(nameof(gap)));
        (near, late, leave, swap) = (Take(nameof(near)), Take(nameof(late)), Take(nameof(leave)), Take(nameof(swap)));
        (open, original, bar) = (Take(nameof(open)) > 0, Take(nameof(original)) > 0, Take(nameof(bar)) > 0);
        (sideways, firm) = (Take(nameof(sideways)) > 0, Take(nameof(firm)) > 0);
        (save, point) = (Take(nameof(save)) > 0, Take(nameof(point)) > 0);
        // Take removes what it reads, so whatever is left is a verb that no field knows, and a
        // misspelt hint fails instead of being tried without effect.
        if (verbs.Count > 0)
            throw new FormatException($"Nobody knows how to \"{string.Join(',', verbs.Keys)}\".");

        int Take(string verb) => verbs.Remove(verb, out var value) ? value : 0;
    }

    private static bool IsBarUp => Battle.instance.battleUI.breakBar.Node.Active;

    /// <summary>She keeps away at first, without a shot.</summary>
    private bool Waits => Battle.instance.levelController.GameTime < late;

    protected override void Look(Battle battle, PlayerUnit pilot)
    {
        base.Look(battle, pilot);
        if (order > 0)
            Command((GroupActionMode)order);
        // With swap:3 the key is down on looks 30, 60 and so on, and up on those between.
        if (swap > 0)
            Hold(Key.H, ++looks % (swap * LooksInASecond) == 0);
        if (point)
        {
            // Asking IsHeld lets the key go on the look after a press, so that it can be pressed
            // anew while nobody, or the one meant for last, is pointed out.
            var pointedOut = battle.unitManager.playerManager.groupTarget;
            Hold(Key.Digit4, (pointedOut is null || Is(pointedOut, last)) && !IsHeld(Key.Digit4));
        }
    }

    /// <summary>
    /// The lower cost wins. An enemy both wanted and unwanted comes out even: -500 + 500.
    /// </summary>
    protected override float Cost(BaseUnit enemy, PlayerUnit pilot)
    {
        var hasBar = IsBarUp && enemy is MonsterUnit { monsterData.MonsterType: not MonsterType.Normal };
        var isWanted = Is(enemy, first) || (open && IsOpen(enemy)) || (bar && hasBar);
        var isUnwanted = Is(enemy, last) || IsShut(enemy);
        var isCopy = original && enemy.buffManager.HoldsAny(Copied);
        return base.Cost(enemy, pilot) - (isWanted ? Much : 0) + (isUnwanted ? Much : 0) + (isCopy ? Little : 0);
    }

    protected override bool MayFire(BaseUnit foe) => !Waits && !IsShut(foe);

    protected override bool MayCast(Battle battle) => !Waits && (!save || IsBarUp);

    /// <summary>
    /// Way uses this too when a foe is within the gap, so firm keeps her from backing off there as
    /// well.
    /// </summary>
    protected override float StepBack(PlayerUnit pilot, BaseUnit foe) => firm ? 0 : base.StepBack(pilot, foe);

    protected override Vector2 Leave(Battle battle, PlayerUnit pilot)
    {
        // No dodging while that skill is cast, or it would work against Way, which leads her to
        // the caster.
        if (CasterOf(under) is not null)
            return default;
        var step = 100 * pilot.HPData.HpRatio <= leave
            ? Escape(battle, pilot, static area => area.SecondsShown >= QuickReaction)
            : base.Leave(battle, pilot);
        // Only the part across the field is kept. If the dodge has none, she steps towards the
        // middle: at Z 2 that gives -1.
        return !sideways || step == default ? step
            : new(0, step.Y != 0 ? step.Y : -MathF.Sign(pilot.Position.Z));
    }

    protected override Vector2 Way(Battle battle, PlayerUnit pilot, BaseUnit? foe)
    {
        var way = base.Way(battle, pilot, foe);
        if (CasterOf(under) is { } above)
            return (above.Position - pilot.Position).XZ();
        // She returns to her ward only when Onward gives no direction, and only from more than 10
        // away.
        if (guard > 0 && Onward(battle) == default && battle.unitManager.allUnits.Find(unit => !unit.isDead && Is(unit, guard)) is { } ward
            && MathF.Abs(ward.Position.X - pilot.Position.X) > AtHerSide)
            return way with { X = ward.Position.X - pilot.Position.X };
        if (foe is null)
            return way;

        var distance = MathF.Abs(foe.Position.X - pilot.Position.X);
        // The order of these checks decides: keeping away comes before closing in. With late:20
        // she backs off at distance 25 and stands still at 35 until 20 seconds have passed; then
        // gap counts.
        if (distance < (Waits ? OutOfReach : gap))
            return way with { X = StepBack(pilot, foe) };
        if (Waits)
            return default;
        if (near > 0 && distance > near)
            return way with { X = foe.Position.X - pilot.Position.X };
        // With a foe at X 40 whose direction is 1, she makes for 28 and stops within 3 of it, so
        // she doesn't sway around the spot.
        var back = foe.Position.X - (int)foe.Direction * BehindItsBack;
        return Is(foe, behind) && Battle.IsInSceneLimit(back)
            ? way with { X = MathF.Abs(back - pilot.Position.X) > Nearby ? back - pilot.Position.X : 0 }
            : way;
    }

    /// <summary>
    /// Kind 0 matches nobody, which keeps verbs that weren't given without effect.
    /// </summary>
    private static bool Is(BaseUnit unit, int kind) => kind > 0 && unit is MonsterUnit monster && monster.monsterID == kind;

    /// <summary>
    /// A shut of 1 means every enemy, any other number one kind; either holds only until the enemy
    /// is open.
    /// </summary>
    private bool IsShut(BaseUnit enemy) => (shut == 1 || Is(enemy, shut)) && !IsOpen(enemy);

    private static BaseUnit? CasterOf(int skill) => skill == 0 ? null : Battle.instance.unitManager.enemys.Find(
        enemy => !enemy.isDead && enemy.skillManager.activeSkills.Exists(active => active.IsCasting && active.ID == skill));
}
