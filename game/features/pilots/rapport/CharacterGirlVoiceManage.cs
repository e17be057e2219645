namespace Tideward.Features.Pilots;

/// <summary>All that the pilot says, to be heard again, and the name by which she calls the player.</summary>
public sealed class CharacterGirlVoiceManage : PilotTab
{
    private const int NoNameText = 10023003, NotRecordedText = 10014119;
    private const float ScrollSeconds = 0.5f;

    [Part] private Button btn_voiceChange = null!, btn_voicePlay = null!;
    [Part] private Label voiceName = null!;
    [Part] private LoopList loop = null!;

    private ProtoGirl pilot = null!;
    private List<VoiceData> voiceList = [];
    private BaseAtom? atom;
    private VoiceData? currentVoice;

    public override Mood Mood => Mood.Smile;

    public override void Show(ProtoGirl pilot, GirlData row)
    {
        this.pilot = pilot;
        ShowText();
        voiceList = PilotVoices.ListOf(pilot);
        loop.data = voiceList;
        loop.ResetPosition();
    }

    public void ShowText()
    {
        pilot = DataCenter.Data.Girls.GetValueOrDefault(pilot.Id) ?? pilot;
        voiceName.Text = PilotVoices.GetVoice(pilot.Id, PilotVoices.FirstName + pilot.TouchSoundID)?.GetText()
            ?? DataTools.GetLanguageString(NoNameText);
    }

    /// <summary>The pilot says a line, and the list goes to it and follows it with its bar.</summary>
    public void PlayVoice(VoiceData voice)
    {
        Game.instance.criManager.HushVoice();
        if (currentVoice is not null && loop.GetCellByData(currentVoice) is { } cell)
            cell.Require<Image>("voiceBar").FillAmount = 0;
        currentVoice = voice;
        atom = File.figure.Speak(voice);
        if (voiceList.Contains(voice))
            loop.TweenToIndex(voiceList.IndexOf(voice), ScrollSeconds);
    }

    protected override void OnCreate()
    {
        btn_voiceChange.OnClick = _ => OLUIPage.ShowPage<LeaderNameChangePage>(new LeaderNameChangePage.Choice(pilot, ShowText));
        btn_voicePlay.OnClick = _ =>
        {
            if (PilotVoices.GetVoice(pilot.Id, PilotVoices.FirstName + pilot.TouchSoundID) is { } voice)
                PlayVoice(voice);
            else
                Tell(NotRecordedText);
        };
        loop.DataChangeCallback = (cell, item) =>
        {
            var voice = (VoiceData)item;
            cell.Require<Label>("title").Text = PilotVoices.GetItemNames(voice.GetIndex());
            cell.Require<Label>("voice_desc").Text = voice.GetText();
            cell.Require<Image>("voiceBar").FillAmount = 0;
            cell.Get<Button>()!.OnClick = _ => PlayVoice(voice);
        };
    }

    protected override void OnStep()
    {
        base.OnStep();
        if (currentVoice is null)
            return;
        var isPlaying = atom is { status: SoundStatus.Preparing or SoundStatus.Playing };
        var share = isPlaying && atom!.Value.GetLength() is > 0 and var length ? (float)atom.Value.time / length : 0;
        if (loop.GetCellByData(currentVoice) is { } cell)
            cell.Require<Image>("voiceBar").FillAmount = share;
        if (!isPlaying)
            currentVoice = null;
    }

    protected override void OnDisable() => currentVoice = null;
}
