/*
 * Adds a knock-back move to whichever unit a held unit hurts, by listening on the held unit's
 * dispatcher; Limit stays 0, so this lasts until the tree ends it.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>While it runs, the enemies that the unit hurts are thrown back.</summary>
public sealed class UnitHitBackEnemy : HoldingAction
{
    private const int Damping = 1000;

    /// <summary>The speed that they start with.</summary>
    public float distance = 1;
    public float probability = 1;

    public override string ToString() => $"{probability}击退{distance}";

    protected override void Hold(BaseUnit unit) => unit.eventDispatcher.AddListener(UnitEvent.HURT_ENEMY, Throw);

    protected override void Release(BaseUnit unit) => unit.eventDispatcher.RemoveListener(UnitEvent.HURT_ENEMY, Throw);

    private void Throw(UnitEvent hit)
    {
        // A victim with a hitBackResist of 1 or more drops out here, before any roll.
        if (hit.unit is not { hitBackResist: < 1 } victim || !GameTools.Probability(probability))
            return;
        var move = victim.moveManager.AddMove<MoveBeatBack>();
        var push = new BeatMoveBackStruct { BackSpeed = new Vector3(distance, 0, 0), Damping = Damping };
        // The side is taken from the tree's own unit: victim X 5 against 3 gives 1, equal X gives
        // -1.
        move.Play(push, victim.Position.X > actionData.Target.Position.X ? 1 : -1, 0);
    }
}
