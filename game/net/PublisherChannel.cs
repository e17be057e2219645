namespace Tideward.Net;

/// <summary>The publisher's channel through which the player came, and the ids that requests carry for it.</summary>
public static class PublisherChannel
{
    public const string Home = "31031001", Overseas = "31031004";

    public static string Current { get; set; } = Overseas;

    public static (string? AppId, string? ServerId) IdsOf(string channel) => channel switch
    {
        Home => ("1753", "1974"),
        "2" => ("1756", "1978"),
        "36036002" => ("1754", "1975"),
        Overseas => ("2640", "2832"),
        "36036004" => ("2641", "2833"),
        _ => (null, null),
    };
}
