namespace Tideward.Data;

/// <summary>The words of a letter from the server, and the items that it brings.</summary>
public sealed class MailTemplateData : BaseData
{
    [Goods] public int[] Items = [];
    [Localized] public string Title = "";
    [Localized] public string Content = "";
}

/// <summary>The title over a reward that comes by letter.</summary>
public sealed class MailRewardData : BaseData
{
    [Localized] public string MailTitle = "";
}
