namespace Tideward.Features.Tasks;

/// <summary>A pilot in her own room, with something to say.</summary>
public sealed class PilotAtHome : Component
{
    private const float SpeechSeconds = 0.25f, LeaveSeconds = 0.2f;

    [Part] private Image room = null!;
    [Part] private PilotFigure figure = null!;
    [Part] private Label Nametxt = null!, nameOrnament = null!, dialogText = null!;
    [Part("Said/bubble")] private Group bubble = null!;

    private string said = "";
    private Routine? speaking;

    public void Show(int pilot, string roomPicture, string line)
    {
        if (line == said || DatasManager.Get<GirlData>(pilot) is not { } row)
            return;
        var skin = DataCenter.Data.Girls.GetValueOrDefault(pilot)?.CurrentSKinId ?? row.BasicSkin;
        var isVisit = said.Length > 0;
        said = line;
        figure.Mood = Mood.Smile;

        // Both take the left side: the list on the right would cover a face.
        var shown = DatasManager.Get<GirlSkinData>(skin) ?? DatasManager.Get<GirlSkinData>(row.BasicSkin)!;
        figure.Show(shown, isVisit ? -1 : 0, exit: -1);
        speaking?.Stop();
        speaking = Run(Speak(row, roomPicture, line, isVisit ? LeaveSeconds : 0));
    }

    /// <summary>Room and words stay with the first pilot until she has left them.</summary>
    private IEnumerator<Wait> Speak(GirlData row, string roomPicture, string line, float after)
    {
        Tweens.StopAll(bubble);
        bubble.Alpha = 0;
        if (after > 0)
            yield return Wait.RealSeconds(after);
        room.Sprite = Game.Load<Sprite>(roomPicture);
        (Nametxt.Text, nameOrnament.Text, dialogText.Text) = (row.Name, row.EnglishName, line);
        bubble.FadeTo(1, SpeechSeconds).InRealTime();
    }

    /// <summary>When the page is opened again, the pilot speaks again.</summary>
    protected override void OnDisable() => said = "";
}
