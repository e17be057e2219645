namespace Tideward.Features.Social;

/// <summary>The letter box with the gull that brought the letters. Without any, its flag is down and the gull sleeps.</summary>
public sealed class PostGull : Component
{
    private const int CountText = 10050291;
    private const float FlagDown = -90;

    [Part] private Box bag = null!;
    [Part] private Node flag = null!;
    [Part] private Image head = null!;
    [Part] private StateMachine gull = null!;
    [Part] private Label count = null!;

    /// <summary>Where letters go when they are taken.</summary>
    public Box Bag => bag;

    public void Watch(int letters)
    {
        var isAwake = letters > 0;
        gull.Play(isAwake ? "Awake" : "Asleep");
        head.Sprite = Game.Load<Sprite>(isAwake ? "gull_head" : "gull_head_asleep");
        flag.LocalAngles = Vector3.UnitZ * (isAwake ? 0 : FlagDown);
        count.Text = isAwake ? DataTools.GetLanguageString(CountText, letters) : "";
    }

    public void Swallow() => gull.Play("Gulp");
}
