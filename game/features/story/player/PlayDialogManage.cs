namespace Tideward.Features.Story;

/// <summary>Plays one story script on the dialog page: it walks the nodes, and ends or hands over to the next script.</summary>
public sealed partial class PlayDialogManage : BaseUI<DialogPage>
{
    /// <summary>How long a story plays an effect that was made to loop.</summary>
    private const float LoopSeconds = 3;

    private const float HeadFadeSeconds = 0.2f;

    [Part(".")] private Group canvasGroup = null!;
    [Part] private Node normalDialog = null!;
    [Part("battleDialog")] private PlayBattleDialogManage battleDialogManage = null!;
    [Part] private DialogOptionManage option = null!;

    private DialogActionDatas curActionDatas = null!;
    private Routine? walk;
    private int selectOptionValue;
    private float fadeSeconds;

    /// <summary>The script is ending, and nothing advances it any more.</summary>
    public bool dialogEnd { get; private set; }

    public DialogAction? Current { get; private set; }

    private List<DialogAction> actionList => curActionDatas.dataList;
    private bool IsHeadDialog => curActionDatas.dialogType == DialogActionDatas.HeadDialog;
    private DialogPage Page => GetPage()!;

    public void PlayDialog(DialogActionDatas actiondata)
    {
        curActionDatas = actiondata;
        normalDialog.Active = actiondata.dialogType == DialogActionDatas.NormalDialog;
        battleDialogManage.Node.Active = IsHeadDialog;
        fadeSeconds = Page.isInBattle ? DialogPage.QuickFadeSeconds : DialogPage.FadeSeconds;
        SetUpControls();
        if (Page.isInBattle)
        {
            canvasGroup.Alpha = 0;
            canvasGroup.FadeTo(1, IsHeadDialog ? HeadFadeSeconds : fadeSeconds).InRealTime();
        }

        walk = Run(PlayFrom(0));
    }

    private static string GetLanguageText(string text) => LanguageTools.GetStroyData(text) ?? text;

    private static void PlayBgm(int BGM)
    {
        if (BGM < 1 || DatasManager.Get<CriTableData>(BGM) is not { } sound)
            return;
        if (CriManager.ChannelOf(sound.CueSheet) == SoundSetting.Music)
            DialogPage.Music = Game.instance.criManager.TryPlay(BGM);
        else if (sound.Loop)
            Game.Play(sound, stopDelay: LoopSeconds)?.Stop();
        else
            Game.Play(sound);
    }

    private static IEnumerator<Wait> Pause(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
    }

    private IEnumerator<Wait> PlayFrom(int index)
    {
        do
        {
            Current = actionList[index];
            selectOptionValue = 0;
            if (PlayAction(Current) is { } action)
                yield return Wait.For(action);
            index = Current.nextNodeList.ElementAtOrDefault(selectOptionValue);
        }
        while (index > 0 && index < actionList.Count);
        End();
    }

    /// <summary>Starts a node. One that takes time answers with the rest of its work.</summary>
    private IEnumerator<Wait>? PlayAction(DialogAction node)
    {
        switch (node)
        {
            case DialogCreateDialogRole enter:
                return StartCreateRole(enter);
            case DialogRoleMessageAction { textboxtype: DialogTextbox.textboxType.Timeline } floating:
                return StartTextbox(floating);
            case DialogRoleMessageAction speech:
                return StartChat(speech);
            case DialogCameraAction look:
                return StartCameraAnimation(look);
            case DialogLeaveDialogRole leave:
                return StartLeaveRole(leave);
            case DialogRoleControle move:
                return StartRoleControle(move);
            case DialogOption choice:
                return StartDialogOption(choice);
            case DialogSpecial special:
                return StartDialogSpecialg(special);
            case DialogFullScreen sheet:
                return StartDialogFullScreen(sheet);
            case DialogWaitTime pause:
                return Pause(pause.waitTime);
            case DialogSetBackground set:
                return StartSetBackground(set);
            case DialogChapterEndAction card:
                return StartShowChapterEnd(card);
            case DialogEndingAction:
                return StartShowEnding();
            case DialogVideo video:
                return StartVideoPlay(video);
            case DialogCommandInBattle command:
                return StartCommandInBattle(command);
            case DialogCreatePlotGmaeObject create:
                CreatePlotGameObject(create.assetName);
                break;
            case DialogPlotTheater plot:
                return StartDialogPlotTheater(plot);
            case DialogVideoCall call:
                return StartShowVideoCall(call);
            case DialogSoundAction { BGM: < 1 }:
                Game.instance.criManager.Stop(SoundSetting.Music);
                break;
            case DialogSoundAction sound:
                PlayBgm(sound.BGM);
                break;
            case DialogPlace place:
                SetPlace(place);
                break;
            case DialogChangeBackground change:
                scenery.ChangeBackground(change.state);
                break;
            case DialogStand stand:
                scenery.SetStand(stand);
                break;
            case DialogLaterAction:
                selectOptionValue = DataTools.IsStoryOver ? 1 : 0;
                break;
            case not DialogActionType:
                Log.Error($"未知节点 跳过={node}");
                break;
        }

        return null;
    }

    private IEnumerator<Wait> StartDialogOption(DialogOption dio)
    {
        List<string> texts = [.. dio.option.Select(GetLanguageText)];
        yield return Wait.For(option.SetOption(texts));
        selectOptionValue = option.Chosen;
        log.AddAnswer(texts[selectOptionValue]);
    }

    private void End()
    {
        dialogEnd = true;
        ReturnBattleCamera();
        if (!IsHeadDialog && FollowsUp(curActionDatas.nextDialogID))
        {
            DialogPage.ShowDialogPage(
                curActionDatas.nextDialogID, stageid: Page.stageID, stopBGM: Page.stopBGM,
                blackNormalTime: fadeSeconds, transitionType: curActionDatas.transitionType);
        }
        else if (Page.isInBattle)
        {
            Tweens.StopAll(canvasGroup);
            canvasGroup.FadeTo(0, IsHeadDialog ? HeadFadeSeconds : fadeSeconds).InRealTime().OnComplete(HideAction);
        }
        else if (OvertakeChange(HideAction, hidesScene: true))
        {
            change!.endAction = GiveMusicBack;
        }
        else
        {
            Game.instance.CreateTransition(HideAction, GiveMusicBack, time: fadeSeconds);
        }
    }

    /// <summary>A script that belongs to some other moment of a stage is not chained.</summary>
    private static bool FollowsUp(int dialogID) =>
        dialogID != 0
        && DatasManager.Gets<DialogueTriggerData>().LastOrDefault(row => row.DialogueID == dialogID)
            is null or { Trigger: DataTools.DialogTrigger.FollowUpDialog };

    /// <summary>The page that the scene has covered plays its own music again, unless something else has followed.</summary>
    private static void GiveMusicBack()
    {
        if (!DialogPage.dialogEnable && OLUIPage.waitLoadPageNames.Count == 0)
            OLUIPage.GetTopPage()?.PlayBGM();
    }

    /// <summary>A page without music of its own leaves on what is heard, and so a story's would never end there.</summary>
    private static void EndMusic()
    {
        var sounds = Game.instance.criManager;
        if (!DialogPage.dialogEnable && sounds.HasMusic && sounds.CurrentMusic == DialogPage.Music)
            sounds.Stop(SoundSetting.Music);
    }

    private void HideAction()
    {
        // Another script may have taken the page during the fade.
        if (IsGone)
            return;
        var isInBattle = Page.isInBattle;
        DialogPage.EndAction();
        if (!isInBattle)
            EndMusic();

        // Whoever clicks her way through the lines must not press what they have hidden. A fight goes on at once.
        if (!isInBattle && OLUIPage.GetLastPage()?.gameObject is { } uncovered)
            Lull.Begin(uncovered);
    }
}
