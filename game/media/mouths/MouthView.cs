namespace Tideward.Media;

/// <summary>A mouth that moves with one pilot's voice, and stays half a second after it has ended.</summary>
public abstract class MouthView : Component
{
    private const string SheetPrefix = "CV_";
    private const float HideDelay = 0.5f;

    /// <summary>The voice set that it answers to.</summary>
    public string? curName;

    private Routine? delayHideCoroutine;

    public bool visible { get; set; }

    /// <summary>How wide the mouth is; 0 is closed.</summary>
    public int gT { get; private set; }

    /// <summary>Which person in the picture speaks; -1 for all.</summary>
    public int actor { get; protected set; }

    protected virtual bool Listens => true;

    public virtual void SetTextureIndex(string name, int index, int face = -1, int actor = -1)
    {
        if (!Accepts(name))
            return;
        gT = index;
        this.actor = actor;
        SetVisible(name, true);
    }

    public void SetVisible(string name, bool bl)
    {
        if (!Accepts(name) || visible == bl)
            return;

        if (bl)
        {
            delayHideCoroutine?.Stop();
            visible = true;
        }
        else if (delayHideCoroutine is not { IsDone: false })
        {
            delayHideCoroutine = Run(DelayHide());
        }
    }

    public IEnumerator<Wait> DelayHide()
    {
        yield return Wait.Seconds(HideDelay);
        visible = false;
    }

    protected virtual bool Accepts(string name) =>
        name.StartsWith(SheetPrefix, StringComparison.Ordinal) && name.AsSpan(SheetPrefix.Length).SequenceEqual(curName);

    protected override void OnEnable()
    {
        visible = false;
        if (!Listens)
            return;
        LipSync.lipSyncFrameEvent += SetTextureIndex;
        LipSync.lipSyncShowEvent += SetVisible;
    }

    protected override void OnDisable()
    {
        LipSync.lipSyncFrameEvent -= SetTextureIndex;
        LipSync.lipSyncShowEvent -= SetVisible;
    }
}
