/*
 * Starts a camera shake for each id in the list, on behalf of the caster, and passes over ids that
 * have no row.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Shakes the camera.</summary>
public sealed class CreateScreenShake : UnitAction
{
    [RefersTo(typeof(BulletScreenShakeData))]
    public int[] screenShakeIDs = [];

    public override void OnStart()
    {
        foreach (var id in screenShakeIDs)
        {
            if (DatasManager.Get<BulletScreenShakeData>(id) is { } row)
                Battle.instance.cameraManager.CameraShake(row.shakeData, actionData.Caster);
        }
    }
}
