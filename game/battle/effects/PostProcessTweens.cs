namespace Tideward.Battles.Effects;

/// <summary>
/// Short effects over the whole screen. Each spawns a template with a <see cref="ScreenVolume"/> under the given parent and
/// ramps its weight in game time.
/// </summary>
public static class PostProcessTweens
{
    private static ScreenVolume? slowMotion;

    static PostProcessTweens() => World.Resetting += () => slowMotion = null;

    public static Tween? GlitchFadeOut(float durTime, float delay, Node parent) => GlitchFadeOut(durTime, delay, 1, parent);

    public static Tween? GlitchFadeOut(float durTime, float delay, float start, Node parent) =>
        Make("GlitchEffect", start, parent)?.FadeAway(durTime, delay);

    /// <summary>The grey stays until its node or the parent is destroyed.</summary>
    public static ScreenVolume? GrayFadeIn(float durTime, Node parent)
    {
        var volume = Make("GrayEffect", 0, parent);
        volume?.Ramp(1, durTime);
        return volume;
    }

    /// <summary>The blur stays for as long as the parent.</summary>
    public static void BlurFadeIn(float durTime, Node parent) => Make("BlurEffect", 0, parent)?.Ramp(1, durTime);

    public static void Flash(float durTime, Action? action, Node parent, string effect) =>
        Flash(durTime, 1, action, parent, effect);

    /// <summary>The action runs at the peak, half way through.</summary>
    public static void Flash(float durTime, float weight, Action? action, Node parent, string effect)
    {
        if (Make(effect, 0, parent) is not { } volume)
        {
            action?.Invoke();
            return;
        }

        volume.Ramp(weight, durTime / 2).OnComplete(() =>
        {
            volume.FadeAway(durTime / 2, 0);
            action?.Invoke();
        });
    }

    public static void FlashOut(float durTime, Node parent, string effect) => FlashOut(durTime, 0, 1, parent, effect);

    public static void FlashOut(float durTime, float delay, Node parent, string effect) =>
        FlashOut(durTime, delay, 1, parent, effect);

    public static void FlashOut(float durTime, float delay, float weight, Node parent, string effect) =>
        Make(effect, weight, parent)?.FadeAway(durTime, delay).Eased(Ease.OutCirc);

    public static void MotionBlur(float durTime, float weight, Node parent) =>
        Make("MotionBlurEffect", weight, parent)?.Node.Destroy(durTime);

    /// <summary>Zooms in on a point of the world; without a camera, the point is one of the viewport.</summary>
    public static ScreenVolume? LastHit(
        Vector3 worldPosition, Camera? camera, float startTime, float durTime, float endTime, float weight, Node parent)
    {
        var volume = Make("LastHitEffect", 0, parent);
        volume?.Ramp(weight, startTime).OnStep(() =>
        {
            var centre = camera.IsAlive() ? camera.WorldToViewport(worldPosition) : worldPosition;
            volume.Centre = new Vector2(centre.X, centre.Y);
        });
        volume?.FadeAway(endTime, startTime + durTime);
        return volume;
    }

    public static void BossWarm(float startTime, float durTime, float endTime, Node parent)
    {
        var volume = Make("BossWarmEffect", 0, parent);
        volume?.Ramp(1, startTime);
        volume?.FadeAway(endTime, startTime + durTime);
    }

    /// <summary>Slows the game while the look is at full strength. The newest call wins, so two never multiply.</summary>
    public static ScreenVolume? TimeScale(
        string assetName, float timeScale, float startTime, float durTime, float endTime, Node parent)
    {
        var volume = Make(assetName, 0, parent);
        volume?.Ramp(1, startTime).OnComplete(() =>
        {
            // Its battle may be over by now, and the next one must not begin slowly.
            if (volume.IsGone)
                return;
            if (slowMotion is not null)
                Game.RemoveTimeScale(slowMotion);
            slowMotion = volume;
            Game.SetTimeScale(slowMotion, timeScale);
            volume.FadeAway(endTime, durTime).OnStart(() =>
            {
                Game.RemoveTimeScale(volume);
                if (slowMotion == volume)
                    slowMotion = null;
            });
        });
        return volume;
    }

    private static ScreenVolume? Make(string name, float weight, Node parent)
    {
        var volume = Game.Load<Template>(name)?.Spawn<ScreenVolume>(parent);
        volume?.Weight = weight;
        return volume;
    }

    // Not bound to the volume: a slow motion must be lifted even when its look went with the parent.
    private static Tween Ramp(this ScreenVolume volume, float weight, float seconds) =>
        Tween.To(() => volume.Weight, weight, seconds, value => volume.Weight = value);

    private static Tween FadeAway(this ScreenVolume volume, float seconds, float delay) =>
        volume.Ramp(0, seconds).After(delay).OnEnd(volume.Node.Destroy);
}
