namespace Tideward.Features.Tasks;

/// <summary>A pilot in her own room, with something to say.</summary>
public sealed class PilotAtHome : Component
{
    private const float SpeechSeconds = 0.25f;

    [Part] private Image room = null!;
    [Part] private PilotFigure figure = null!;
    [Part] private Label Nametxt = null!, nameOrnament = null!, dialogText = null!;
    [Part("bubble")] private Group bubble = null!;

    private string said = "";

    public void Show(int pilot, string roomPicture, string line)
    {
        if (line == said || DatasManager.Get<GirlData>(pilot) is not { } row)
            return;
        var skin = DataCenter.Data.Girls.GetValueOrDefault(pilot)?.CurrentSKinId ?? row.BasicSkin;
        var way = said.Length > 0 ? 1 : 0;
        said = line;
        figure.Mood = Mood.Smile;
        figure.Show(DatasManager.Get<GirlSkinData>(skin) ?? DatasManager.Get<GirlSkinData>(row.BasicSkin)!, way);
        room.Sprite = Game.Load<Sprite>(roomPicture);
        (Nametxt.Text, nameOrnament.Text, dialogText.Text) = (row.Name, row.EnglishName, line);
        Tweens.StopAll(bubble);
        bubble.Alpha = 0;
        bubble.FadeTo(1, SpeechSeconds).InRealTime();
    }

    /// <summary>When the page is opened again, the pilot speaks again.</summary>
    protected override void OnDisable() => said = "";
}
