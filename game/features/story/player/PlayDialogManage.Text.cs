namespace Tideward.Features.Story;

// The nodes that show text: speech, narration and sheets of paper.
public sealed partial class PlayDialogManage
{
    [Part] private DialogLineBox lineBox = null!;
    [Part] private Node bubbles = null!;
    [Part] private Group paper = null!;
    [Part("paper")] private TextAnimation paperText = null!;
    [Stored] private Template cloneBubbleTxt = null!;

    private readonly Dictionary<int, DialogTextBoxManager> txtBoxList = [];
    private readonly Dictionary<int, int> bubbleTxtLiveCountList = [];
    private readonly Babble babble = new();

    /// <summary>The text that the reader's tap goes to.</summary>
    public TextAnimation? Reading { get; private set; }

    private static string GetDialogName(string name) => LanguageTools.GetTextByID(name) is { Length: > 0 } text ? text : name;

    private IEnumerator<Wait> StartChat(DialogRoleMessageAction dr)
    {
        var slot = IsHeadDialog ? null : GetRoleManage(dr.dialogID);
        var role = GetRoleInfoData(dr.dialogID);
        var name = GetDialogName(dr.dialogName.Length > 0 ? dr.dialogName.Replace("/", "") : role?.dialogRoleName ?? "");
        Highlight(slot);
        slot?.SetFace(dr.faceIndex);
        foreach (var (index, key) in dr.msg.Index())
        {
            var line = GetLanguageText(key);
            var inBubble = slot is not null && dr.textboxskin != DialogTextbox.textboxSkin.Default;
            var text = IsHeadDialog ? battleDialogManage.Say(dr) : inBubble ? GetBubbleText(slot!, dr).txt : lineBox.text;
            if (text is null || line.Length == 0)
                continue;

            text.SetDialogName(name);
            if (text == lineBox.text)
                lineBox.ShowSpeech(name, role?.latinName ?? "", slot is { IsOnRight: true });
            if (inBubble)
                txtBoxList[slot!.pos].Dialog(line, first: index == 0, null, dr.textboxskin);
            else
                text.PlayText(line);

            slot?.figure.Speech = text;
            var voice = dr.voice.TryGetValue(index, out var sound) ? Game.Play(sound, showLipSync: true) : null;
            babble.SpeakAs(role, silent: voice is not null);
            yield return Wait.For(Read(text, name, voice));
            AgeBubbles(keep: index < dr.msg.Count - 1 ? slot : null);
        }
    }

    private IEnumerator<Wait> StartDialogSpecialg(DialogSpecial ds)
    {
        PlayBgm(ds.BGM);
        Highlight(null);
        var name = GetDialogName(ds.dialogName);
        var role = DatasManager.Gets<DialogRoleInfoData>().FirstOrDefault(role => role.dialogRoleName == name);
        babble.SpeakAs(role);
        lineBox.ShowSpecial(name, role?.latinName ?? "", ds.look);
        if (ds.dialogAnimationID == 1)
            lineBox.Shake();
        foreach (var key in ds.msg)
        {
            lineBox.text.PlayText(GetLanguageText(key));
            yield return Wait.For(Read(lineBox.text, name));
            AgeBubbles(keep: null);
        }

        if (ds.close)
            lineBox.Hide();
    }

    private IEnumerator<Wait> StartDialogFullScreen(DialogFullScreen dfs)
    {
        PlayBgm(dfs.BGM);
        lineBox.Hide();
        babble.SpeakAs(null);
        paper.Node.Active = true;
        paperText.Clear();
        paperText.SetAlignment(dfs.middle, dfs.top);
        if (paper.Alpha < 1)
            yield return Wait.For(Fade(1, dfs.startTransitionTime));

        paperText.PlayFullText(dfs.msg.Select(GetLanguageText));
        yield return Wait.For(Read(paperText, ""));
        if (!dfs.close)
            yield break;
        yield return Wait.For(Fade(0, dfs.endTransitionTime));
        paper.Node.Active = false;

        IEnumerator<Wait> Fade(float alpha, float seconds)
        {
            Tweens.StopAll(paper);
            paper.FadeTo(alpha, seconds).InRealTime();
            return Pause(seconds);
        }
    }

    /// <summary>Gives a text that has begun to the reader, and ends when she is done with it.</summary>
    private IEnumerator<Wait> Read(TextAnimation text, string speaker, BaseAtom? voice = null)
    {
        log.AddLine(speaker, text.txt.Text);
        Reading = text;
        text.SetAuto(auto);
        text.LetterTyped += babble.Say;
        try
        {
            yield return Wait.Until(() => !text.IsPlaying);
        }
        finally
        {
            text.LetterTyped -= babble.Say;
            Reading = null;
            voice?.Stop();
        }
    }

    private void Highlight(DialogRoleManage? speaker)
    {
        foreach (var slot in roleManageList.Where(slot => slot.isEnable))
            slot.SetActive(slot == speaker);
    }

    private DialogTextBoxManager GetBubbleText(DialogRoleManage drm, DialogRoleMessageAction dr)
    {
        lineBox.Hide();
        if (!txtBoxList.TryGetValue(drm.pos, out var bubble))
            txtBoxList[drm.pos] = bubble = cloneBubbleTxt.Spawn<DialogTextBoxManager>(bubbles);
        bubbleTxtLiveCountList[drm.pos] = Math.Max(dr.liveCount, 0);
        bubble.SetFollow(drm.textboxtarget, Vector2.Zero);
        bubble.Node.MoveToFront();
        return bubble;
    }

    private void AgeBubbles(DialogRoleManage? keep)
    {
        foreach (var (pos, bubble) in txtBoxList)
        {
            if (--bubbleTxtLiveCountList[pos] < 0 && pos != keep?.pos)
                bubble.ScaleZero(immediately: false);
        }
    }
}
