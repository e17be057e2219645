namespace Tideward.Battles.ActionTree;

/// <summary>
/// Lets the player tap enemies on the screen; each tap strikes after a moment. The skill's key, or the trigger, taps the nearest
/// enemy. Taps that she leaves out, and those of a caster who steers herself, find their own targets.
/// </summary>
public sealed class TapScreenToDamageEnemies : DamageAction
{
    private const int OverEverything = 26000;
    private const float LastSeconds = 0.5f;

    private static readonly Key[] StrikeKeys = [Key.K, Key.J, Key.PadR1, Key.PadA];

    private static readonly ShakeStruct Impact = new() { type = ShakeType.random, strength = 0.5f, duration = 0.15f };

    /// <summary>Seconds from a tap to its damage.</summary>
    public float delay = 0.3f;

    /// <summary>Seconds without a tap after which the others are made for the player.</summary>
    public float duration = 3;

    public int attackTimes = 3;

    /// <summary>Shown where a tap strikes, and on whom it hits.</summary>
    public PrefabData? aimPath, spark;

    private Aim? aim;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        damageData.sourceData = actionData.SourceData;
        damageData.sourceUnit = actionData.Caster;
        StartCoroutine(Taps());
    }

    public override ActionStatus OnUpdate() => status;

    public override void OnEnd()
    {
        if (aim.IsAlive())
            Game.Despawn(aim.Node);
        aim = null;
    }

    public override string ToString() => "点击伤敌";

    private static Vector2? TappedPoint()
    {
        if (Input.PointerWentDown && !Pointer.IsOverUI)
            return Input.Pointer;
        return Array.Exists(StrikeKeys, Input.WentDown) ? NearestEnemy() : null;
    }

    /// <summary>Where the enemy is on the screen; the middle of the screen when there is none.</summary>
    private static Vector2 NearestEnemy()
    {
        var nearest = Battle.Finder.GetClosestOpponentUnitInRange(
            Battle.CurrentPlayerPosition, Camp.Player, 0, UnitFinderOptions.ExcludeInvincible);
        return nearest?.PointOnScreen ?? Screen.Size / 2;
    }

    private IEnumerator<Wait> Taps()
    {
        var isByHand = actionData.Input is not null;
        for (var tap = 0; tap < attackTimes; tap++)
        {
            Vector2? point = null;
            for (var waited = 0f; isByHand && point is null && waited <= duration; waited += UnitDelta)
            {
                yield return Wait.Frame;
                point = TappedPoint();
            }

            isByHand &= point is not null;
            var hasStruck = false;
            Strike(point ?? NearestEnemy(), () => hasStruck = true);
            while (!hasStruck)
                yield return Wait.Frame;
        }

        for (var rest = LastSeconds; rest > 0; rest -= UnitDelta)
            yield return Wait.Frame;
        status = ActionStatus.Success;
    }

    private void Strike(Vector2 point, Action onStruck)
    {
        damageData.SetPower(actionData.Caster.propertys, actionData.GetPower(powerData));
        aim ??= Game.instance.resourcePool.Spawn(BattleCommonResources.Aim.asset)?.Get<Aim>();
        aim?.Point = point;
        aim?.PlayCircleMovie();
        var bullet = Battle.instance.bulletManager.CreateTapBullet(
            BattleCommonResources.TapBullet.asset, damageData, point, delay, spark);
        bullet.onStartDamage += ShowImpact;
        bullet.onEnd += _ => onStruck();
    }

    private void ShowImpact(Vector2 point)
    {
        Battle.instance.cameraManager.CameraShake(Impact, actionData.Caster);
        if (PrefabData.IsNullOrEmpty(aimPath))
            return;

        Game.CreateDisplayEffect(new EffectCreation
        {
            path = aimPath,
            position = Battle.GetWorldPositionByScreenPositionOnCurrentPlayerZ(Battle.SceneCamera, point),
            sortingOrder = OverEverything,
            unit = actionData.Caster,
        });
    }
}
