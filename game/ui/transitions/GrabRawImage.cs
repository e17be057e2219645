namespace Tideward.UI;

/// <summary>A dissolving backdrop for a page that changes its content: the old picture fades out over the new.</summary>
public sealed class GrabRawImage : ScreenCover
{
    public Camera? grabCamera;

    /// <summary>For a page whose scene is drawn by the same camera as its panels.</summary>
    public bool withPage;

    private Routine? corout;

    /// <param name="startAction">Runs when the picture is taken: the moment to change what is behind it.</param>
    public void StartGrabPhoto(bool blur, float time, Action? startAction = null, Action? compelete = null)
    {
        corout?.Stop();
        corout = Run(Dissolve());

        IEnumerator<Wait> Dissolve()
        {
            yield return Wait.For(Freeze(grabCamera ?? OLUIRoot.Create().uiCamera, blur, withPage));
            startAction?.Invoke();
            yield return Wait.For(Fade(1, 0, time));
            compelete?.Invoke();
            Clear();
        }
    }
}
