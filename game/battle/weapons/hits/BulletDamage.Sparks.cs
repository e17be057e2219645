/*
 * Shows a hit that landed or was blocked. HitTarget calls ShowHit once the damage is cast, since
 * the outcome decides sound and sparks; ShowHit then has CreateSpark build the effects, and Adopt
 * registers each with the effect limit.
 */
namespace Tideward.Battles.Weapons;

/// <summary>What a player sees and hears of a hit.</summary>
public sealed partial class BulletDamage
{
    /// <summary>Sparks are drawn this far in front of what they come from.</summary>
    private const int SparkOrder = 8;

    public void CreateSpark(
        ReadOnlySpan<PrefabData> sparks, Vector3 position, int sortingOrder, Action<DisplayEffect>? onCreate = null)
    {
        // An empty list falls back to the row's common sparks, so a block or flesh hit without its
        // own still shows something.
        foreach (var spark in sparks.IsEmpty ? Row.hitSpark : sparks)
        {
            if (PrefabData.IsNullOrEmpty(spark) || EffectManager.Instance.IsMax(spark.asset))
                continue;

            // Order adds up: 20 from the target and 2 extra in the row give 20 + 8 + 2 = 30.
            var effect = Game.CreateDisplayEffect(new EffectCreation
            {
                path = spark,
                position = position,
                sortingOrder = sortingOrder + SparkOrder + Row.hitSparkExtraSortingOrder,
                faceDirection = faceDirection,
                camp = camp,
                unit = Shooter,
                TimeComponent = Row.beatEffectFreezing ? BattleTime : null,
            });
            Adopt(effect, spark, onCreate);
        }
    }

    private static void Adopt(DisplayEffect? effect, PrefabData spark, Action<DisplayEffect>? onCreate)
    {
        // A spark that failed to load is logged, and the loop goes on with the next.
        if (effect is null)
        {
            Log.Error($"打击火花{spark}未加载到！");
            return;
        }

        onCreate?.Invoke(effect);
        EffectManager.Instance.LimitEffect(effect);
    }

    private void ShowHit(CollisionInfo touch, DamageEffect damage)
    {
        var order = touch.hitUnit.equipManager.highestSortingOrder;
        var sounds = bulletInfo.bulletSound;
        // Tested first, so a block hides what the body is made of.
        if (damage.blocked)
        {
            BulletSound.Play(sounds.HitBlock, touch.hitUnit);
            // The shield's own spark replaces the row's list.
            CreateSpark(damage.shieldBoomEff is { } own ? new ReadOnlySpan<PrefabData>(in own) : Row.blockEffectIDs,
                touch.hitPoint, order);
            return;
        }

        var isFlesh = touch.hitUnit.propertys.material == MaterialType.Flesh;
        // A HitMeat of 0 means no flesh sound, so Hit is played.
        BulletSound.Play(isFlesh && sounds.HitMeat != 0 ? sounds.HitMeat : sounds.Hit, touch.hitUnit);
        CreateSpark(isFlesh ? Row.hitFleshSpark : Row.hitSpark, touch.hitPoint, order);
    }
}
