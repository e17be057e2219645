namespace Tideward.Debugging;

/// <summary>
/// One widget of the gallery. Its sample is the template named after it with "Sample" added. A widget without a sample, such as
/// an alert, has only the actions that it offers.
/// </summary>
internal sealed record Exhibit(string Name, string About, Action<Showcase>? Fill = null)
{
    public const string Story = "海每天退一點。追著海走的人，把家裝上了腳。";

    public static string LongStory => string.Join('\n', Enumerable.Repeat(Story, 14));

    /// <param name="fill">Gets the first such widget of the sample.</param>
    public static Exhibit Of<T>(string about, Action<T, Showcase>? fill = null) where T : Component =>
        new(typeof(T).Name, about, show => fill?.Invoke(show.Node.GetBelow<T>(includeInactive: true)!, show));
}
