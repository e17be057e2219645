namespace Tideward.Features.Garage;

// The hall: a row of bays, which glides until the chosen one stands in the light.
public sealed partial class GarageUI
{
    private const float BayDistance = 312;
    private const float GlideSeconds = 0.3f, GlideBlur = 0.6f;

    /// <summary>A team that leaves passes one that comes.</summary>
    private const float TeamDistance = 1500;

    private const float TeamSeconds = 0.22f;
    private const float FrameSeconds = 0.25f;

    [Part] private Box row = null!, stage = null!;
    [Part("row")] private GarageBay[] bays = [];

    /// <summary>The neighbours of the mecha that is looked at.</summary>
    [Part] private Button btn_previous = null!, btn_next = null!;

    private Routine? switching, loading;

    /// <summary>The bay that is looked at, from 0.</summary>
    public int cameraIndex { get; private set; }

    private GarageBay Bay => bays[cameraIndex];

    /// <summary>Where the row stands when this bay is in view.</summary>
    public static Vector2 GetCameraPosition(int index) => new(-BayDistance * index, 0);

    /// <summary>The mecha that is looked at.</summary>
    public EquipChanger CurrentEquipChange() => Bay.Mecha.changer;

    /// <summary>The mecha of a pilot in the team that is shown.</summary>
    public UIPlayEquipManage? GetEquipManage(int girlid) => Array.Find(bays, bay => girlid != 0 && bay.GirlId == girlid)?.Mecha;

    /// <summary>Glides to a bay. False when it was looked at already.</summary>
    public bool StartCameraMove(int index, Action? action = null)
    {
        var isNew = index != cameraIndex;
        if (isNew)
            PostProcessTweens.MotionBlur(GlideSeconds, GlideBlur, Node);
        cameraIndex = index;
        foreach (var (place, bay) in bays.Index())
            bay.Light(place == index);
        Tweens.StopAll(row);
        row.MoveTo(GetCameraPosition(index) with { Y = row.At.Y }, GlideSeconds).InRealTime().OnComplete(action);
        Bay.Board(GlideSeconds);
        garageRoleManage.SelectIcon(index);
        btn_previous.Node.Active = index > 0;
        btn_next.Node.Active = index + 1 < PilotsOf(currentActiveTeam).Count;
        RefreshBattlePoint();
        return isNew;
    }

    /// <summary>The present view of the hall, as <see cref="Frame"/> was last told.</summary>
    public (Vector2 Shift, float Zoom) View { get; private set; } = (Vector2.Zero, 1);

    /// <summary>Looks at the hall from nearer or farther, and from the side, where a window leaves room for the mecha.</summary>
    /// <param name="shift">In units of the screen; positive moves the mecha to the right.</param>
    /// <param name="zoom">1 shows the whole hall.</param>
    public void Frame(Vector2 shift, float zoom)
    {
        View = (shift, zoom);
        Tweens.StopAll(stage);
        stage.MoveTo(shift, FrameSeconds).InRealTime();
        Tween.To(stage.Node.LocalScale.X, zoom, FrameSeconds, scale => stage.Node.LocalScale = new Vector3(scale))
            .On(stage).InRealTime();
    }

    /// <summary>The chosen pilot leaps into her seat at once.</summary>
    public Routine? RoleJump() => Bay.Board();

    public void StopJump() => Bay.StopJump();

    public bool IsJumpStop() => !Bay.IsBoarding;

    /// <summary>
    /// Shows the mecha of the team again after a change of pilots or pieces, starting with the one in the light.
    /// </summary>
    public void RefreshAllEquipChange()
    {
        loading?.Stop();
        var pilots = PilotsOf(currentActiveTeam).ConvertAll(DataCenter.Data.Girls.GetValueOrDefault);
        Bay.Show(pilots.ElementAtOrDefault(cameraIndex));
        loading = Run(ShowOthers(pilots));
    }

    /// <summary>Shows the whole row, or only the chosen mecha.</summary>
    private void ShowNeighbours(bool isShown)
    {
        foreach (var bay in bays)
            bay.Node.Active = isShown || bay == Bay;
    }

    /// <summary>
    /// Dressing a mecha takes a while, so the others come one a frame, the nearest first, and none before its bay is shown.
    /// </summary>
    private IEnumerator<Wait> ShowOthers(List<ProtoGirl?> pilots)
    {
        foreach (var place in Enumerable.Range(0, bays.Length).Where(place => place != cameraIndex)
            .OrderBy(place => Math.Abs(place - cameraIndex)).ToList())
        {
            yield return Wait.Frame;
            yield return Wait.Until(() => bays[place].Node.Active);
            bays[place].Show(pilots.ElementAtOrDefault(place));
        }
    }

    /// <summary>Whatever the player presses meanwhile would meet half of one team and half of the other.</summary>
    private IEnumerator<Wait> PlaySwitchTeamAnimation(int team)
    {
        using var inputLock = OLUIRoot.LockInput();
        var way = team > currentActiveTeam ? -1 : 1;
        var home = row.At.Y;
        yield return Wait.For(Slide(row.At.X, row.At.X + way * TeamDistance, Ease.InQuad));
        ActiveTeam(team);
        Tweens.StopAll(row);
        var end = GetCameraPosition(cameraIndex).X;
        yield return Wait.For(Slide(end - way * TeamDistance, end, Ease.OutCubic));

        IEnumerator<Wait> Slide(float from, float to, Ease ease)
        {
            Tween.To(from, to, TeamSeconds, x => row.At = new Vector2(x, home)).Eased(ease).On(row).InRealTime();
            yield return Wait.RealSeconds(TeamSeconds);
        }
    }
}
