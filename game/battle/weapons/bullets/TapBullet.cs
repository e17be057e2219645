/*
 * Init keeps the blow and turns the screen point into a point of the scene. OnStep counts time
 * until the delay is reached, then Strike finds the enemies at that place, damages them, shows one
 * spark and gives the node back. Init must run before the first step, which already reads the
 * damage data.
 */
namespace Tideward.Battles.Weapons;

/// <summary>Strikes the enemies under a point of the screen after a delay, and goes back to the pool.</summary>
public sealed class TapBullet : Component
{
    private DamageEffect.DamageEffectData damageData = null!;
    private PrefabData? spark;
    private Vector3 scenePos;
    private float delay;
    private float time;

    /// <summary>Both are dropped after one tap.</summary>
    public event Action<Vector2>? onStartDamage;

    public event Action<bool>? onEnd;

    public void Init(DamageEffect.DamageEffectData damage, Vector2 targetPos, float delay, PrefabData? spark)
    {
        (damageData, this.delay, this.spark, time) = (damage, delay, spark, 0);

        // The camera may move before it strikes.
        Battle.Finder.GetUnitsOnScreenPosition(targetPos, out scenePos, damage.sourceUnit!, RangeData.SelectUnitType.Enemies);
        Node.SetParent(Battle.instance.bulletManager.Node, keepWorld: false);
    }

    protected override void OnStep()
    {
        // Counted on the attacker's BattleTime, not on the clock of the frame.
        time += damageData.sourceUnit!.BattleTime.GetDeltaTime();
        if (time >= delay)
            Strike();
    }

    private void Strike()
    {
        var attacker = damageData.sourceUnit!;
        var targetPosition = Battle.SceneCamera.WorldToScreen(scenePos).XY();
        // Searched anew, so it hits those who stand there now, not those whom Init found.
        var enemies = Battle.Finder.GetUnitsOnScreenPosition(
            targetPosition, out var hitPoint, attacker, RangeData.SelectUnitType.Enemies);
        onStartDamage?.Invoke(targetPosition);
        foreach (var enemy in enemies)
            DamageEffect.Deal(damageData, enemy);
        if (enemies is [var first, ..] && !PrefabData.IsNullOrEmpty(spark))
        {
            Game.CreateDisplayEffect(new EffectCreation
            {
                path = spark,
                position = hitPoint,
                sortingOrder = first.equipManager.highestSortingOrder,
                faceDirection = first.Direction,
                camp = damageData.camp,
                unit = first,
            });
        }

        // The events are emptied and the node is returned before the handler runs. A handler that
        // takes this bullet again and subscribes to it therefore keeps its new subscriptions.
        var ended = onEnd;
        onEnd = null;
        onStartDamage = null;
        Game.Despawn(Node);
        ended?.Invoke(true);
    }
}
