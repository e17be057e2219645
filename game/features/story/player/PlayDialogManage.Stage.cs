namespace Tideward.Features.Story;

// The nodes that change the picture: characters, the background and the camera.
public sealed partial class PlayDialogManage
{
    /// <summary>Pixels for a shake of strength 1.</summary>
    private const float ShakeReach = 14;

    [Part] private DialogScenery scenery = null!;
    [Part] private Box picture = null!;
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

    /// <summary>The script goes on while they walk in, so that an entrance never holds up its line.</summary>
    private void StartCreateRole(DialogCreateDialogRole cr)
    {
        PlayBgm(cr.BGM);
        if (cr.BackgroundID != 0)
            scenery.SetBackground(cr.BackgroundID);
        foreach (var (index, (id, pos)) in cr.roleids.Zip(cr.pos).Index())
        {
            if (GetRoleInfoData(id) is not { } role)
                continue;
            if (IsHeadDialog)
            {
                battleDialogManage.CreateRole(role, isLeft: pos < 2);
            }
            else if (Array.Find(roleManageList, slot => slot.pos == pos) is { } slot)
            {
                slot.CreateRole(cr.styles.ElementAtOrDefault(index), role, cr.position.ElementAtOrDefault(index));
                slot.PlayDefaultAnimation();
            }
        }
    }

    private IEnumerator<Wait> StartLeaveRole(DialogLeaveDialogRole dldr)
    {
        if (dldr.roleid.Count == 0)
            Log.Error("离开节点里 没有一个角色 调用离开");
        dldr.roleid.ForEach(id => GetRoleManage(id)?.PlayDefaultHideAnimation());
        return Pause(DialogRoleManage.EntrySeconds);
    }

    private IEnumerator<Wait> StartRoleControle(DialogRoleControle drc)
    {
        foreach (var (index, id) in drc.roleids.Index())
            GetRoleManage(id)?.MoveTo(drc.postion[index], drc.scale[index], drc.duration[index]);
        return Pause(drc.duration.DefaultIfEmpty().Max());
    }

    private IEnumerator<Wait>? StartCameraAnimation(DialogCameraAction dca)
    {
        Tweens.CompleteAll(picture);
        var strength = new Vector3(dca.shake * ShakeReach);
        Shake.Start(dca.duration, strength, 20, 90, offset => picture.At = offset.XY()).On(picture).InRealTime();
        return dca.wait ? Pause(dca.duration) : null;
    }

    private IEnumerator<Wait> StartSetBackground(DialogSetBackground set)
    {
        PlayBgm(set.BGM);
        if (set.BackgroundID == 0)
            yield break;

        // The first background is there when the page's own transition uncovers it.
        if (!set.transition || !scenery.HasBackground)
        {
            scenery.SetBackground(set.BackgroundID);
            yield break;
        }

        var (isCovered, isOver) = (false, false);
        lineBox.Hide();
        Game.instance.CreateTransition(Change, () => isOver = true, set.transitionType, DialogPage.FadeSeconds);
        yield return Wait.Until(() => set.wait ? isOver : isCovered);

        void Change()
        {
            isCovered = true;
            if (!IsGone)
                scenery.SetBackground(set.BackgroundID);
        }
    }

    private void SetPlace(DialogPlace place)
    {
        scenery.SetPlace(place);
        placePlate.Active = true;
        placeName.Text = GetLanguageText(place.place);
        placeTime.Text = GetLanguageText(place.time);
    }
}
