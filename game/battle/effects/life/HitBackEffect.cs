namespace Tideward.Battles.Effects;

/// <summary>Throws the target in the direction of the bullet that is hurting it, or else backwards.</summary>
public sealed class HitBackEffect : OneShotEffect
{
    /// <summary>Unless its resistance is complete, the target is thrown at least half as far.</summary>
    private const float MostResistance = 0.5f;

    private static readonly BeatMoveBackStruct Knock = new() { BackSpeed = new Vector3(40, 0, 0), Damping = 500 };

    public override string ToString() => "击退目标";

    protected override void OnCast()
    {
        var target = TargetUnit;
        if (target.hitBackResist >= 1)
            return;
        var direction = target.hurtManager.HurtData?.BulletDamage?.faceDirection ?? Battle.ReverseDirection(target.Direction);
        var resistance = Math.Clamp(target.hitBackResist, 0, MostResistance);
        target.moveManager.AddMove<MoveBeatBack>().Play(Knock, (int)direction, resistance);
        CallOnCastSucces();
    }
}
