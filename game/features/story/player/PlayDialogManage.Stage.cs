namespace Tideward.Features.Story;

// The nodes that change the picture: characters, the background and the camera.
public sealed partial class PlayDialogManage
{
    /// <summary>The transition in which the old picture fades out over the new one.</summary>
    private const int CrossFade = 1;

    /// <summary>Somebody or something to read has been on the stage.</summary>
    private bool hasBegun;

    /// <summary>Lies over the last change of the background that took its time.</summary>
    private BlackTransition? change;

    [Part] private DialogScenery scenery = null!;
    [Part("picture")] private DialogCamera camera = null!;
    [Part("roles")] private DialogRoleManage[] roleManageList = null!;
    [Part] private Node placePlate = null!;
    [Part] private Label placeName = null!;
    [Part] private Label placeTime = null!;

    private static DialogRoleInfoData? GetRoleInfoData(int id) => DatasManager.Get<DialogRoleInfoData>(Math.Abs(id));

    private DialogRoleManage? GetRoleManage(int roleid)
    {
        var slot = Array.Find(roleManageList, slot => slot.role?.ID == Math.Abs(roleid));
        if (slot is null)
            Log.Error($"根本找不到这个角色啊  {roleid}");
        return slot;
    }

    /// <summary>The script goes on when they have appeared. Who opens a scene stands there as it is revealed.</summary>
    private IEnumerator<Wait> StartCreateRole(DialogCreateDialogRole cr)
    {
        var opens = !hasBegun && !Page.isInBattle;
        var anyWalks = false;
        hasBegun = true;
        PlayBgm(cr.BGM);
        if (cr.BackgroundID != 0)
            yield return Wait.For(SetBackgroundImg(cr.BackgroundID, transition: true, CrossFade, wait: false));
        foreach (var (index, (id, pos)) in cr.roleids.Zip(cr.pos).Index())
        {
            if (GetRoleInfoData(id) is not { } role)
                continue;
            if (IsHeadDialog)
                battleDialogManage.CreateRole(role, SkinOf(cr, index), isLeft: pos < 2);
            else if (Array.Find(roleManageList, slot => slot.pos == pos) is { } slot)
                anyWalks |= CreateImageRole(cr, index, role, slot, opens);
        }

        ShareSides();
        if (anyWalks)
            yield return Wait.RealSeconds(DialogRoleManage.EntrySeconds);
    }

    /// <summary>Two on one side stand closer together, so that the window cuts off neither.</summary>
    private void ShareSides()
    {
        foreach (var slot in roleManageList)
            slot.MakeRoom(Array.Exists(roleManageList, other => other != slot && other.isEnable && other.IsOnRight == slot.IsOnRight));
    }

    /// <summary>True for a character who walks in.</summary>
    private static bool CreateImageRole(
        DialogCreateDialogRole cr, int index, DialogRoleInfoData role, DialogRoleManage slot, bool opens)
    {
        slot.CreateRole(cr.styles.ElementAtOrDefault(index), role, cr.position.ElementAtOrDefault(index), SkinOf(cr, index));
        var entry = cr.GetAnimationID(index);
        var walks = entry == DialogCreateDialogRole.UsualEntry
            ? cr.BackgroundID == 0 && !opens
            : entry != DialogCreateDialogRole.NoEntry;
        if (walks)
            slot.PlayDefaultAnimation();
        return walks;
    }

    private static int SkinOf(DialogCreateDialogRole cr, int index) =>
        index < cr.skins.Count ? cr.skins[index] : DialogCreateDialogRole.OwnSkin;

    private IEnumerator<Wait>? StartLeaveRole(DialogLeaveDialogRole dldr)
    {
        if (dldr.roleid.Count == 0)
            Log.Error("离开节点里 没有一个角色 调用离开");
        var anyWalks = false;
        foreach (var (index, id) in dldr.roleid.Index())
        {
            var walks = index >= dldr.animationState.Count || dldr.animationState[index].x != 0;
            if (walks)
                GetRoleManage(id)?.PlayDefaultHideAnimation();
            else
                GetRoleManage(id)?.HideRoleObject();
            anyWalks |= walks;
        }

        ShareSides();

        return anyWalks ? Pause(DialogRoleManage.EntrySeconds) : null;
    }

    private IEnumerator<Wait> StartRoleControle(DialogRoleControle drc)
    {
        foreach (var (index, id) in drc.roleids.Index())
            GetRoleManage(id)?.MoveTo(drc.postion[index], drc.scale[index], drc.duration[index]);
        return Pause(drc.duration.DefaultIfEmpty().Max());
    }

    private IEnumerator<Wait>? StartCameraAnimation(DialogCameraAction dca)
    {
        camera.Play(dca);
        return dca.wait ? Pause(dca.duration) : null;
    }

    private IEnumerator<Wait>? StartSetBackground(DialogSetBackground set)
    {
        PlayBgm(set.BGM);
        return set.BackgroundID == 0 ? null : SetBackgroundImg(set.BackgroundID, set.transition, set.transitionType, set.wait);
    }

    /// <param name="wait">Until the transition is over, and not only until it hides the change.</param>
    private IEnumerator<Wait> SetBackgroundImg(int id, bool transition, int transitionType, bool wait)
    {
        // The first background must be there when the page's own transition reveals it.
        if (transition && scenery.HasBackground)
            yield return Wait.For(Change(() => scenery.SetBackground(id), transitionType, wait));
        else
            scenery.SetBackground(id);
    }

    private IEnumerator<Wait> Change(Action show, int transitionType, bool wait)
    {
        lineBox.Hide();
        var cover = change = Game.instance.CreateTransition(ShowBehind, type: transitionType, time: fadeSeconds);

        // The reader goes on in the same story, whatever it shows.
        cover.photo.Hittable = false;
        yield return Wait.Until(() => !cover.IsAlive() || (cover.HasCovered && !wait));

        void ShowBehind()
        {
            if (!IsGone)
                show();
        }
    }

    /// <summary>
    /// A change that a skip has overtaken brings this in the place of its own picture. False if that is there already, or if there is no
    /// change.
    /// </summary>
    /// <param name="hidesScene">What lies behind from now on is no part of the scene, and takes no press through it.</param>
    private bool OvertakeChange(Action show, bool hidesScene = false)
    {
        if (!change.IsAlive())
            return false;
        change.photo.Hittable = hidesScene;
        if (change.HasCovered)
            return false;
        (change.action, change.time) = (show, fadeSeconds);
        return true;
    }

    private void SetPlace(DialogPlace place)
    {
        scenery.SetPlace(place);
        placePlate.Active = true;
        placeName.Text = GetLanguageText(place.place);
        placeTime.Text = GetLanguageText(place.time);
    }
}
