namespace Tideward.Data;

/// <summary>The words of a letter from the server, and the items that it brings.</summary>
public sealed class MailTemplateData : BaseData
{
    [Goods] public int[] Items = [];

    /// <summary>How many of a token of a season that has ended the items are for; one of those that aren't named.</summary>
    [Goods] public int[] TokensEach = [];

    [Localized] public string Title = "";
    [Localized] public string Content = "";
    [Localized] public string Sender = "";

    /// <summary>Stands under its text, but only if there is something in it.</summary>
    [Localized] public string GoodsLine = "";

    /// <summary>How often the items are in it for these tokens. What is left over counts as a whole.</summary>
    public int SharesFor(IEnumerable<Goods> tokens) => tokens.GroupBy(token => token.Id, token => token.Count).Sum(token =>
    {
        var each = Goods.In(TokensEach).FirstOrDefault(rate => rate.Id == token.Key) is { Count: > 0 and var rate } ? rate : 1;
        return (token.Sum() + each - 1) / each;
    });
}

/// <summary>The title over a reward that comes by letter.</summary>
public sealed class MailRewardData : BaseData
{
    [Localized] public string MailTitle = "";
}

/// <summary>One of the people of the harbour, who take the place of other players.</summary>
[LocalizedName]
public sealed class GuestData : BaseData
{
    /// <summary>At the head of the guest's team.</summary>
    [RefersTo(typeof(GirlData))] public int Pilot;

    [RefersTo(typeof(BountyLevelData))] public int Title;

    /// <summary>How far the guest is ahead of the player.</summary>
    public int Level;

    /// <summary>The hour of the day at which the guest brings something for friends.</summary>
    public int Hour;

    [Localized] public string Self = "";
}

/// <summary>Something that a guest says in the chat.</summary>
public sealed class GuestLineData : BaseData
{
    [RefersTo(typeof(GuestData))] public int Guest;

    /// <summary>The time of day, or what has happened.</summary>
    public string Moment = "";

    [Localized] public string Text = "";

    /// <summary>Lines of one exchange follow each other in this order; 0 for a line that stands alone.</summary>
    public int Exchange;

    public int Order;

    /// <summary>Nobody says it once the story is over: it speaks of the sea as of somebody who is away.</summary>
    public bool EndsWithStory;
}

/// <summary>
/// A word that is banned from the chat. It matches wherever its characters stand in this order, so it needs three or more.
/// </summary>
public sealed class BanWordData : BaseData
{
    public string Filter = "";
}
