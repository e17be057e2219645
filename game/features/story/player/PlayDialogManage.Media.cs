using static Tideward.Battles.Flow.PlotData;

namespace Tideward.Features.Story;

// The nodes that give the screen to something else for a while: a movie, a staged scene, a call, a chapter's card, the battle.
public sealed partial class PlayDialogManage
{
    [Part] private DialogChapterEnd chapterEnd = null!;
    [Part] private DialogVideoCallManage videoCall = null!;
    [Part] private Node theater = null!;

    private TimelineManage? timelineManage;
    private DialogEnding? ending;
    private VideoManage? movie;

    /// <summary>The script has taken the battle's camera away from the player's pilot.</summary>
    private bool cameraMove;

    private IEnumerator<Wait> StartVideoPlay(DialogVideo video)
    {
        var videoManage = movie = Game.Load<Template>("MovieView")!.Spawn<VideoManage>(Node);
        var card = video.baomu ? new ChapterCard(video.chapterIndex, video.title) : null;
        var isOver = false;
        lineBox.Hide();
        try
        {
            videoManage.ClosesCard = () => auto;
            videoManage.SetVideo(video.videoName, card, () => isOver = true);
            yield return Wait.Until(() => isOver);
            videoManage.Leave();
        }
        finally
        {
            movie = null;

            // A reader who skips stops this routine, and continues with the chapter's card.
            if (!isOver)
                videoManage.Node.Destroy();
        }
    }

    private void CreatePlotGameObject(string assetName)
    {
        lineBox.Hide();
        timelineManage?.Node.Destroy();
        timelineManage = assetName.Length == 0 ? null : Game.Load<Template>(assetName)?.Spawn<TimelineManage>(theater);
    }

    private IEnumerator<Wait>? StartDialogPlotTheater(DialogPlotTheater plot)
    {
        if (timelineManage is null)
            Log.Error("没有找到当前timeline物体");
        return !plot.wait && timelineManage?.RunOn() == true ? null : timelineManage?.PlayToNextStop();
    }

    private IEnumerator<Wait> StartShowVideoCall(DialogVideoCall call)
    {
        lineBox.Hide();
        Highlight(null);
        var role = GetRoleInfoData(call.roleID);
        var caller = call.roleName.Length > 0 ? GetLanguageText(call.roleName) : role!.dialogRoleName;
        babble.SpeakAs(role);
        Game.instance.criManager.SetBGMLowVolume(true);
        try
        {
            yield return Wait.For(videoCall.Ring(role!, caller, call.skin, placeTime.Text.Split(' ')[0]));
            foreach (var (index, key) in call.msg.Index())
            {
                if (videoCall.IsHungUp)
                    break;
                videoCall.PlaySound(call, index);
                var message = videoCall.Say(GetLanguageText(key), call.face.ElementAtOrDefault(index));
                yield return Wait.For(Read(message, role!.dialogRoleName));
                if (!videoCall.IsHungUp)
                    yield return Wait.RealSeconds(call.waitTimeList.ElementAtOrDefault(index));
            }

            yield return Wait.For(videoCall.End());
        }
        finally
        {
            videoCall.StopSound();
            videoCall.Node.Active = false;
            Game.current?.criManager.SetBGMLowVolume(false);
        }
    }

    /// <summary>The card stands on the chapter's last picture, and no character stands before that.</summary>
    private IEnumerator<Wait> SkipToCard()
    {
        if (actionList.OfType<DialogSetBackground>().LastOrDefault(set => set.BackgroundID != 0) is { } last)
        {
            var isShown = false;
            HideText(true);
            OvertakeChange(ShowLast);
            yield return Wait.Until(() => !change.IsAlive());
            if (!isShown)
                yield return Wait.For(Change(ShowLast, CrossFade, wait: false));

            void ShowLast()
            {
                if (IsGone)
                    return;
                isShown = true;
                scenery.SetBackground(last.BackgroundID);
                foreach (var slot in roleManageList)
                    slot.Node.Active = false;
            }
        }

        yield return Wait.For(PlayFrom(LastCard));
    }

    private IEnumerator<Wait> StartShowChapterEnd(DialogChapterEndAction dialogChapter)
    {
        using var inputLock = OLUIRoot.LockInput();
        fadeSeconds = DialogPage.QuickFadeSeconds;
        HideText(true);
        yield return Wait.For(chapterEnd.Show(GetLanguageText(dialogChapter.chapterNmae)));
    }

    private IEnumerator<Wait> StartShowEnding()
    {
        HideText(true);
        ending = Game.Load<Template>(nameof(DialogEnding))!.Spawn<DialogEnding>(Node)!;
        return ending.Show(() => auto);
    }

    private IEnumerator<Wait>? StartCommandInBattle(DialogCommandInBattle command)
    {
        if (command.plotCamera is { } move)
            cameraMove = move.PlotType != PlotCameraMove.Kind.CameraBack;
        var plot = (PlotData?)command.plotCamera ?? (PlotData?)command.plotDelay ?? command.plotRoleAciton;
        return plot is null ? null : Game.battle?.levelController.story.Play(plot);
    }

    private void ReturnBattleCamera()
    {
        if (cameraMove)
            Game.battle?.levelController.story.HandleCamera(new() { PlotType = PlotCameraMove.Kind.CameraBack }, null);
    }
}
