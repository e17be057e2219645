namespace Tideward.Features.Summer;

/// <summary>The opponent at the other side of the net.</summary>
public sealed class VolleyOpponent : Component
{
    private const float HopSeconds = 0.3f, HopHeight = 26;

    /// <summary>The opponent who has to be woken for her match.</summary>
    private const int Sleeper = 27;

    [Part] public Box body = null!;
    [Part(".")] private Node figure = null!;
    [Part("body")] private Image picture = null!;
    [Part] private Node snores = null!;

    private string name = "";

    public void Show(int pilot)
    {
        name = DatasManager.Get<GirlSkinData>(DatasManager.Get<GirlData>(pilot)!.BasicSkin)!.GirlVoice.ToLowerInvariant();
        picture.Sprite = Game.Load<Sprite>($"{name}_{(pilot == Sleeper ? "asleep" : "small")}");
        snores.Active = pilot == Sleeper;
        figure.Active = true;
    }

    public void WakeUp()
    {
        snores.Active = false;
        picture.Sprite = Game.Load<Sprite>($"{name}_small");
        var ground = body.At;
        Tween.To(0, 1, HopSeconds, share => body.At = ground + new Vector2(0, HopHeight * MathF.Sin(share * MathF.PI))).On(this);
    }
}

/// <summary>An opponent in the row at the top.</summary>
public sealed class VolleyFace : Component
{
    private static readonly Color Beaten = new(0.55f, 0.6f, 0.7f);

    [Part] private RoundImage face = null!;
    [Part] private Node unknown = null!, mark = null!;

    /// <param name="pilot">0 for somebody who is still to come.</param>
    public void Show(int pilot, bool isBeaten)
    {
        unknown.Active = pilot == 0;
        face.Hidden = pilot == 0;
        mark.Active = isBeaten;
        if (pilot == 0)
            return;
        face.Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(pilot)!.HeadIcon_square);
        face.Tint = isBeaten ? Beaten : Color.White;
    }
}
