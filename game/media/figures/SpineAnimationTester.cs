namespace Tideward.Media;

/// <summary>Makes the skeleton beside it obey these fields while the game runs, for trying a figure out.</summary>
public sealed class SpineAnimationTester : Component
{
    private const float FrozenSpeed = 0.000001f;

    [Part(".")] public Skeleton skeletonAnimation = null!;
    public string animationName = "";
    public bool loop = true;
    public Color color = Color.White;
    public bool freezing;
    public bool visible = true;

    private string lastAnimationName = "";

    public bool IsFreezing
    {
        get;
        set
        {
            if (field != value)
                skeletonAnimation.Speed = value ? FrozenSpeed : 1;
            field = value;
        }
    }

    public void CheckBoneNameChange()
    {
        if (animationName != lastAnimationName)
            skeletonAnimation.Play(animationName, loop);
        lastAnimationName = animationName;
        skeletonAnimation.Tint = color;
    }

    public void CheckFreezing() => IsFreezing = freezing;

    public void CheckVisible() => Node.Get<Drawer>()?.Enabled = visible;

    protected override void OnStep()
    {
        CheckBoneNameChange();
        CheckFreezing();
        CheckVisible();
    }
}
