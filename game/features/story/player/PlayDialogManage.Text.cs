namespace Tideward.Features.Story;

// The nodes that show text: speech, narration and sheets of paper.
public sealed partial class PlayDialogManage
{
    [Part] private DialogLineBox lineBox = null!;
    [Part] private DialogBubbles bubbles = null!;
    [Part] private DialogPaper paper = null!;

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
            if (line.Length == 0 || ShowLine(dr, index, line, slot, name) is not { } text)
                continue;

            slot?.figure.Speech = text;
            yield return Wait.For(Read(text, name, PlayRoleVoice(dr, index, role)));
            bubbles.Age(keep: index < dr.msg.Count - 1 ? slot : null);
        }
    }

    /// <summary>
    /// Begins a line where it belongs: in the speaker's box over a battle, in a bubble, or in the lower text box.
    /// </summary>
    private TextAnimation? ShowLine(DialogRoleMessageAction dr, int index, string line, DialogRoleManage? slot, string name)
    {
        if (slot is not null && dr.textboxskin != DialogTextbox.textboxSkin.Default)
        {
            lineBox.Hide();
            var bubble = bubbles.GetBubbleText(slot, dr);
            bubble.txt.SetDialogName(name);
            bubble.Dialog(line, first: index == 0, null, dr.textboxskin);
            return bubble.txt;
        }

        if (!IsHeadDialog)
            lineBox.ShowSpeech(name, GetRoleInfoData(dr.dialogID)?.latinName ?? "", slot is { IsOnRight: true });
        var text = IsHeadDialog ? battleDialogManage.Say(dr) : lineBox.text;
        text?.SetDialogName(name);
        text?.PlayText(line);
        return text;
    }

    private IEnumerator<Wait> StartTextbox(DialogRoleMessageAction textbox)
    {
        var name = GetDialogName(textbox.dialogName);
        var box = bubbles.GetFloatingBox(textbox, timelineManage?.GetTextboxTransform(textbox.dialogID));
        var isTimed = textbox.autoPlayTime != 0;
        box.txt.SetDialogName(name);
        foreach (var (index, key) in textbox.msg.Index())
        {
            box.Dialog(GetLanguageText(key), first: index == 0, null);
            box.txt.SetAuto(auto || isTimed, index == 0 ? textbox.autoPlayTime : 0, nextBtnEnable: !isTimed);
            yield return Wait.For(Read(box.txt, name, PlayRoleVoice(textbox, index, role: null)));
        }

        box.ScaleZero(immediately: true);
    }

    /// <summary>Null for a line without a recording, which is babbled.</summary>
    private BaseAtom? PlayRoleVoice(DialogRoleMessageAction dr, int index, DialogRoleInfoData? role)
    {
        var voice = dr.voice.TryGetValue(index, out var sound) ? Game.Play(sound, showLipSync: true) : null;
        babble.SpeakAs(role, silent: voice is not null);
        if (index == 0)
            babble.Feel((Mood)dr.faceIndex, shouts: dr.textboxskin == DialogTextbox.textboxSkin.Sharp);
        return voice;
    }

    private IEnumerator<Wait> StartDialogSpecialg(DialogSpecial ds)
    {
        hasBegun = true;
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
            bubbles.Age(keep: null);
        }

        if (ds.close)
            lineBox.Hide();
    }

    private IEnumerator<Wait> StartDialogFullScreen(DialogFullScreen dfs)
    {
        hasBegun = true;
        PlayBgm(dfs.BGM);
        lineBox.Hide();
        babble.SpeakAs(null);
        yield return Wait.For(paper.Open(dfs));
        paper.text.PlayFullText(dfs.msg.Select(GetLanguageText));
        yield return Wait.For(Read(paper.text, ""));
        if (dfs.close)
            yield return Wait.For(paper.Close(dfs.endTransitionTime));
    }

    /// <summary>Gives a text that has begun to the reader, and ends when she is done with it.</summary>
    private IEnumerator<Wait> Read(TextAnimation text, string speaker, BaseAtom? voice = null)
    {
        log.AddLine(speaker, text.txt.Text);
        Reading = text;
        if (text.TakesTaps)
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
}
