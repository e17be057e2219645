namespace Tideward.Features.Pilots;

/// <summary>The low sun behind a pilot, with the sign of those she belongs to, in an evening of their colour.</summary>
public sealed class CampSunset : Component
{
    private const float TurnSeconds = 0.5f;

    private static readonly Color Night = Color.FromHex(0x1B2450), Dusk = Color.FromHex(0xE0859A), Glow = Color.FromHex(0xFFB58A);

    [Part] private Image top = null!, middle = null!, sign = null!;

    /// <summary>By <see cref="GirlCamp"/>.</summary>
    [Stored] private Color[] colours = [];

    public void Show(GirlData pilot, bool atOnce)
    {
        var colour = colours.ElementAtOrDefault((int)pilot.GirlCamp);
        var seconds = atOnce ? 0 : TurnSeconds;
        sign.Sprite = Game.Load<Sprite>($"{pilot.GirlCampIcon}_big");
        Turn(top, Color.Lerp(colour, Night, 0.4f), seconds);
        Turn(middle, Color.Lerp(colour, Dusk, 0.62f), seconds);
        Turn(sign, Color.Lerp(colour, Glow, 0.35f).WithAlpha(0.3f), seconds);
    }

    private static void Turn(Graphic graphic, Color to, float seconds)
    {
        Tweens.StopAll(graphic);
        Tween.To(graphic.Color, to, seconds, now => graphic.Color = now).On(graphic).InRealTime();
    }
}
