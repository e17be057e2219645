namespace Tideward.Features.Story;

/// <summary>Looks at the stage: it closes in on the faces, pans with the scenery lagging behind, and shakes.</summary>
public sealed class DialogCamera : Component
{
    /// <summary>Pixels to one of the camera's units while it sees the whole stage.</summary>
    public const float PixelsPerUnit = 64;

    /// <summary>Pixels for a shake of strength 1.</summary>
    private const float ShakeReach = 14;

    /// <summary>Above the middle of the stage. Closing in keeps the eyes in place, and drawing back the lower edge.</summary>
    private const float EyeHeight = 92, LowerEdge = -320;

    /// <summary>The share of the characters' growth and way that the scenery takes part in.</summary>
    private const float SceneryShare = 0.4f;

    [Part(".")] private Box picture = null!;
    [Part] private Box roles = null!;
    [Part] private DialogScenery scenery = null!;

    private (float Size, float X) view = (DialogCameraAction.WholeStage, 0);

    public void Play(DialogCameraAction dca)
    {
        Tweens.CompleteAll(picture);
        if (dca.shake != 0 && LocalStorage.isBattleShake)
        {
            var strength = new Vector3(dca.shake * ShakeReach);
            Shake.Start(dca.duration, strength, 20, 90, offset => picture.At = offset.XY()).On(picture).InRealTime();
        }

        var from = view;
        var size = dca.wait ? dca.size : from.Size;
        var x = dca.x == DialogCameraAction.SamePlace ? from.X : dca.x;
        Tween.Over(dca.duration, share => Look(float.Lerp(from.Size, size, share), float.Lerp(from.X, x, share)))
            .On(picture).Eased(Ease.InOutSine).InRealTime();
    }

    private void Look(float size, float x)
    {
        view = (size, x);
        var zoom = DialogCameraAction.WholeStage / size;
        var way = x * PixelsPerUnit * zoom;
        roles.Node.LocalScale = new Vector3(zoom, zoom, 1);
        roles.At = new Vector2(-way, ((zoom > 1 ? EyeHeight : LowerEdge) - LowerEdge) * (1 - zoom));
        scenery.Look(1 + MathF.Max(zoom - 1, 0) * SceneryShare, way * SceneryShare);
    }
}
