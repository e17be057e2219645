namespace Tideward.Map;

// The map's own clock. It stands still while a route is drawn, while a page covers the map, or when the player stops it.
public sealed partial class NavController
{
    private const float ThinkingInterval = 0.1f;

    /// <summary>Holds the map while the player is in another window, and until she has found her squads again.</summary>
    private const string Absence = nameof(Absence);

    private static readonly float[] accelerationRate = [2, 4];

    /// <summary>
    /// Everything that keeps the map standing: pages, stories, the camera, or the map itself. It goes on when the last one lets
    /// go.
    /// </summary>
    private readonly HashSet<object> holders = [];

    private float tempTimeScale = 1, sinceReturn = LookSeconds;

    /// <summary>How many intervals of map time had passed when the pieces last thought.</summary>
    private int thoughts = -1;

    /// <summary>Raised when the map stops, goes on or changes its pace.</summary>
    public event Action? PaceChanged;

    /// <summary>The player has stopped the map. It stands until she lets it go, whatever else holds it meanwhile.</summary>
    public bool IsStopped { get; private set; }

    /// <summary>
    /// The map stands while the player reads about something on it, or a window lies over it. What she has ordered is written down even
    /// so when the program ends.
    /// </summary>
    public bool IsRead
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                Pause();
            else
                Resume();
        }
    }

    /// <summary>Seconds of walking; battles are counted apart.</summary>
    public float navTime { get; private set; }

    public float NavDeltaTime => NavTimeScale * Clock.Delta;

    public float NavTimeScale
    {
        get;
        private set
        {
            field = value;
            foreach (var tween in tweens)
                tween.Speed = value;
            foreach (var squad in navPlayers)
                squad.RefreshSpeed();
            foreach (var piece in navAIs)
                piece.RefreshSpeed();
            PaceChanged?.Invoke();
        }
    }

    /// <summary>
    /// The pace at which the map runs when it does: 1, 2 or 4. The next map starts at it too, if she has won that one before.
    /// </summary>
    public float TempTimeScale
    {
        get => tempTimeScale;
        private set
        {
            value = MathF.Max(1, value);
            if (tempTimeScale == value)
                return;
            LocalUserStorage.accelerate = tempTimeScale = value;
            LocalUserStorage.Flush();
            PaceChanged?.Invoke();
        }
    }

    /// <summary>
    /// A second press on the same button goes back to the usual pace. A map that stands goes on standing, and later at that pace.
    /// </summary>
    /// <param name="index">0 for twice, 1 for four times as fast.</param>
    public void FastForward(int index)
    {
        TempTimeScale = tempTimeScale == accelerationRate[index] ? 1 : accelerationRate[index];
        if (NavTimeScale > 0)
            NavTimeScale = TempTimeScale;
    }

    /// <summary>The player stops the map, or lets it go. While something else holds it, this counts from the moment it lets go.</summary>
    public void PauseButton()
    {
        IsStopped = !IsStopped;
        if (IsStopped)
            Pause();
        else
            Resume();
        PaceChanged?.Invoke();
    }

    /// <summary>For pages, stories and orders: neither the player's own button nor another holder can end it.</summary>
    public void SystemPause(object holder)
    {
        holders.Add(holder);
        Pause();
    }

    /// <summary>Does nothing for a holder that did not hold it.</summary>
    public void SystemResume(object holder)
    {
        if (holders.Remove(holder))
            Resume();
    }

    private void WaitForPlayer()
    {
        sinceReturn = App.IsPlayerHere ? sinceReturn + Clock.RealDelta : 0;
        if (sinceReturn >= LookSeconds)
            SystemResume(Absence);
        else if (!holders.Contains(Absence))
            SystemPause(Absence);
    }

    /// <summary>
    /// By the map's own clock, so that a run that was interrupted goes on as it would have. The first thought comes at once.
    /// </summary>
    private void Think()
    {
        if ((int)(navTime / ThinkingInterval) is var passed && passed == thoughts)
            return;
        thoughts = passed;
        TreeTicker.Tick();
    }

    private void Pause()
    {
        NavTimeScale = 0;
        Game.instance.criManager.SetBGMHide(workingPeriod == MapPeriod.Running);
    }

    private void Resume()
    {
        if (workingPeriod != MapPeriod.Running || IsStopped || IsRead || holders.Count > 0)
            return;
        NavTimeScale = TempTimeScale;
        Game.instance.criManager.SetBGMHide(false);
    }

    /// <summary>The tween then keeps the pace of the map.</summary>
    public void AddScaleTween(Tween tween)
    {
        tween.Speed = NavTimeScale;
        tweens.Add(tween);
        tween.OnEnd(() => tweens.Remove(tween));
    }

    private void GameStart()
    {
        if (workingPeriod == MapPeriod.Ended)
            return;
        workingPeriod = MapPeriod.Running;
        navPlayers.ForEach(squad => squad.GameStart());
        navAIs.ForEach(piece => piece.GameStart());
        holders.Remove(this);
        Resume();
    }
}
