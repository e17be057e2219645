namespace Tideward.Battles.Weapons;

/// <summary>How a unit's figure is drawn: in the order of its depth, shown or hidden, and with what flashes.</summary>
public abstract partial class EquipManager
{
    /// <summary>The value of <see cref="lockedSortingOrder"/> from which the order follows the depth.</summary>
    public const int Unlocked = 99999;

    /// <summary>Two frames. The frame that shows the flash counts too.</summary>
    private const float FlinchSeconds = 2.5f / 60;

    /// <summary>However many enemies shoot at it, a body only blinks and never glares.</summary>
    private const float SecondsBetweenFlinches = 0.15f;

    /// <summary>
    /// White that comes and goes on a quarter of the picture can harm players with photosensitive epilepsy. On a body that is as wide
    /// as this share of the picture's height, flashes are but a shimmer, and seldom.
    /// </summary>
    private const float HugeWidth = 0.45f, HugeFlashShare = 0.1f, SecondsBetweenHugeFlinches = 0.4f;

    private static readonly Color FlinchFlash = new(0.7f, 0.7f, 0.7f, 0.7f);

    /// <summary>Half a screen that turned white with each shot would dazzle, and hide what the boss is about to do.</summary>
    private static readonly Color BossFlinchFlash = new(0.16f, 0.16f, 0.16f, 0.16f);

    public readonly List<AddModelEffect> modelEffects = [];

    /// <summary>The piece that the player is choosing on a page; it pulses.</summary>
    public UnitEquip? selectEquip;

    public int extraSortingOrder;
    public int lockedSortingOrder = Unlocked;

    private Drawer[] renderers = [];
    private FigureTint tint = null!;
    private bool visible = true;
    private float flinchedAt = float.NegativeInfinity;

    public int sortingOrder { get; private set; }

    public int highestSortingOrder
    {
        get
        {
            var highest = sortingOrder;
            foreach (var movie in movies)
                highest = Math.Max(highest, movie.sortingOrder);

            return highest;
        }
    }

    public bool Visible
    {
        get => visible;
        set
        {
            visible = value;
            if (renderers.Length == 0)
                renderers = Node.GetAllBelow<Drawer>();

            UpdateVisible();
        }
    }

    private bool IsHuge => unit is not null && Battle.HasInstance && unit.SizeOnScreen.X > HugeWidth * Screen.Height;

    public int GetLowestSortingOrder()
    {
        var lowest = sortingOrder;
        foreach (var movie in movies)
            lowest = Math.Min(lowest, movie.sortingOrder);
        return lowest;
    }

    public virtual IEnumerator<Wait> InVisibleForWhile(float time, Action? action = null)
    {
        Visible = false;
        yield return Wait.Seconds(time);
        Visible = true;
        action?.Invoke();
    }

    public void ResetColor()
    {
        foreach (var movie in movies)
            movie.ResetColor();
    }

    public void SetShakeColorMuit(float strength)
    {
        foreach (var movie in movies)
            movie.shakeColorMuit = strength;
    }

    public void AddAdditiveColorAnimation(
        SpineMovieClip.ColorAnimationType type, Color c, float duration, float shakeOffest = -1, int unscaleMode = 0)
    {
        var shown = IsHuge ? c * HugeFlashShare : c;
        foreach (var movie in movies)
            movie.AddAdditiveColorAnimation(type, shown, duration, shakeOffest, unscaleMode);
    }

    /// <summary>What every blow does to the picture: the body turns white and starts back, just long enough to be seen.</summary>
    public void Flinch(float units)
    {
        if (Battle.Time < flinchedAt + (IsHuge ? SecondsBetweenHugeFlinches : SecondsBetweenFlinches))
            return;
        flinchedAt = Battle.Time;
        var flash = unit?.propertys.unitType == UnitType.Boss ? BossFlinchFlash : FlinchFlash;
        AddAdditiveColorAnimation(
            SpineMovieClip.ColorAnimationType.None, flash, FlinchSeconds, unscaleMode: SpineMovieClip.InGameTime);
        foreach (var movie in movies)
        {
            movie.Recoil(units);

            // This frame's colours have already been applied, and the flash must not come after the spark and the number.
            movie.UpdateColor();
        }
    }

    public void ClearAdditiveColorAnimation()
    {
        foreach (var movie in movies)
            movie.ClearAdditiveColorAnimation();
    }

    private void UpdateSortingOrder()
    {
        sortingOrder = lockedSortingOrder < Unlocked
            ? lockedSortingOrder
            : GameTools.GetSortingOrderByZPosition(Node.Position.Z) + extraSortingOrder;
        foreach (var movie in movies)
            movie.SetSortingOrder(sortingOrder);
    }

    private void UpdateVisible()
    {
        var isShown = visible && (unit is null || unit.layerVisible);
        foreach (var renderer in renderers)
        {
            if (renderer.IsAlive())
                renderer.Enabled = isShown;
        }
    }
}
