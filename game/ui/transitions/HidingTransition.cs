namespace Tideward.UI;

/// <summary>Freezes a blurred picture of the pages, so that they can change behind it, and fades it out.</summary>
public sealed class HidingTransition : ScreenCover
{
    /// <summary>Takes the place of the fade time, for the next fade only.</summary>
    public float? nextFadeTime;

    [Stored] private float fadeTime = 0.4f;
    private Action? action;
    private bool autoDestory;
    private Routine? fading;

    public bool isRunning { get; private set; }

    public void SetAction(Action? whenFaded) => action = whenFaded;

    public void SetAutoDestroy() => autoDestory = true;

    public void SetFadeTime(float seconds) => fadeTime = seconds;

    /// <summary>
    /// Ends when the cover is up. With <paramref name="stopAtStart"/> it stays until <see cref="StartHideAnim"/>. One that is up already
    /// stays as it is; one that fades ends, and the page that has shown through it takes its place.
    /// </summary>
    public IEnumerator<Wait> StartAnim(bool stopAtStart)
    {
        if (isRunning && fading is null)
            yield break;
        if (isRunning && HidesAll)
        {
            // Its fade still waits for the page behind it.
            if (stopAtStart)
                StopFading();
            yield break;
        }

        if (isRunning)
            End();
        isRunning = true;
        yield return Wait.For(Freeze(OLUIRoot.Create().fixedCamera, blur: true));
        HidesAll = true;
        if (!stopAtStart)
            StartHideAnim();
    }

    public void StartHideAnim()
    {
        if (!isRunning)
            return;
        StopFading();
        fading = Run(FadeOut());
    }

    private IEnumerator<Wait> FadeOut()
    {
        yield return Wait.For(Fade(1, 0, nextFadeTime ?? fadeTime));
        fading = null;
        End();
        if (autoDestory)
            Node.Destroy();
    }

    private void StopFading()
    {
        fading?.Stop();
        fading = null;
    }

    private void End()
    {
        StopFading();
        nextFadeTime = null;
        Clear();
        action?.Invoke();
        isRunning = false;
    }
}
