namespace Tideward.Battles.AI;

/// <summary>Walks until the player's pilot is at the right distance.</summary>
public sealed class UnitFollowPlayer : BandFollower
{
    /// <summary>Walks on from there until somebody is within the weapon's reach.</summary>
    public Shared<bool> untilInFireRange = true;

    private BaseUnit? player;

    protected override TreeStatus OnTick()
    {
        if (player is not { IsGone: false, isDead: false })
            player = Battle.CurrentPlayer;
        if (player?.Position is not { } followed)
            return TreeStatus.Failure;
        if (onlyMoveOnX.Value)
            followed.Z = unit.position.Z;
        unit.SetFaceDirection(followed);
        if (!Band.Holds(unit.position, followed))
            return WalkIntoBand(followed);
        if (!untilInFireRange.Value || unit.hasTargetInShootRange)
            return TreeStatus.Success;
        unit.MoveTo(followed);
        return TreeStatus.Running;
    }
}
