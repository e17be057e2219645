/*
 * Bullets are spawned from the resource pool and started here. CreateBullet hangs the node under
 * this one and hands the BulletInfo to its BaseBullet, while a TapBullet gets its parent in its
 * own Init.
 */
namespace Tideward.Battles.Weapons;

/// <summary>Takes bullets from the battle's pool. All bullets in flight are its children.</summary>
public sealed class BulletManager : Component
{
    public void CreateBullet(BulletInfo bulletInfo, Action<BaseBullet>? success = null)
    {
        var prefab = bulletInfo.data.prefab;
        // A bullet without a template is only logged: success is not invoked, so a caller must not
        // wait for it.
        if (PrefabData.IsNullOrEmpty(prefab) || Game.instance.resourcePool.Spawn(prefab.asset) is not { } node)
        {
            Log.Error($"The bullet {bulletInfo.data.ID} has no template {prefab}.");
            return;
        }

        node.SetParent(Node, keepWorld: false);
        node.LocalScale = new Vector3(prefab.scale);
        node.GetOrAdd<BaseBullet>().InitBulletInfo(bulletInfo, success);
    }

    /// <param name="targetPos">On the screen.</param>
    public TapBullet CreateTapBullet(
        string path, DamageEffect.DamageEffectData damageData, Vector2 targetPos, float delay, PrefabData? spark)
    {
        var bullet = Game.instance.resourcePool.Spawn(path)!.GetOrAdd<TapBullet>();
        bullet.Init(damageData, targetPos, delay, spark);
        return bullet;
    }
}
