namespace Tideward.Server;

/// <summary>
/// Letters from the server, and the goods in them, which wait until the player takes them out or the letter expires.
/// </summary>
internal static class Letters
{
    private const int BagFullLetter = 1;
    private const int DaysToFetch = 30;
    private const long DayInMilliseconds = 86_400_000;

    public static ProtoMail Post(this Player player, string title, IEnumerable<Goods> goods, int days, string text = "") =>
        Post(player, title, text, goods.SelectMany(each => InLetter(player, each)), days);

    /// <param name="number">Stands in the title where it has a place for it.</param>
    /// <param name="lastLine">Stands under its text.</param>
    public static void Post(
        this Player player, MailTemplateData words, IEnumerable<Goods> goods, int days, int number = 0, string lastLine = "") =>
        player.Post(string.Format(words.Title, number), goods, days, lastLine == "" ? words.Content : $"{words.Content}\n\n{lastLine}")
            .MailTemplateParam1 = words.Sender;

    /// <summary>
    /// Keeps what the player has no place for. All of a day wait in one letter, but what lies there since an earlier one goes on
    /// piling up in the same: a store that stays full for a month would otherwise bring thirty.
    /// </summary>
    public static void Keep(Player player, DropItem goods)
    {
        var kept = player.All<ProtoMail>().Where(letter => letter.MailTemplateId == BagFullLetter).ToList();
        if ((kept.Find(HoldsSuch) ?? kept.Find(IsOfToday)) is { } waiting)
        {
            Add(waiting, [goods]);
            waiting.ExpirationTime = ExpiryIn(player, DaysToFetch);
            return;
        }

        var words = Refusal.UnlessRow<MailTemplateData>(BagFullLetter);
        var letter = Post(player, words.Title, words.Content, [goods], DaysToFetch);
        (letter.MailTemplateId, letter.MailTemplateParam1) = (BagFullLetter, words.Sender);

        // Pieces don't pile up: each is one of its kind, and a letter can't hold those of a year.
        bool HoldsSuch(ProtoMail letter) =>
            goods.StuffType == StuffType.Item && Read(letter).Exists(each => each.Id == goods.Id);

        bool IsOfToday(ProtoMail letter) => (player.Now with { Milliseconds = letter.CreateTime }).Day == player.Now.Day;
    }

    /// <summary>Puts goods into the letter of that title which has come at this very moment. False if there is none.</summary>
    public static bool Enclose(Player player, string title, IEnumerable<Goods> goods)
    {
        var letter = player.All<ProtoMail>()
            .FirstOrDefault(letter => letter.Title == title && letter.CreateTime == player.Now.Milliseconds);
        if (letter is not null)
            Add(letter, goods.SelectMany(each => InLetter(player, each)));
        return letter is not null;
    }

    /// <summary>
    /// Takes those items out of every letter, and answers how many there were. A letter that brought nothing else is gone.
    /// </summary>
    public static List<Goods> Recall(Player player, params int[] items)
    {
        List<Goods> recalled = [];
        foreach (var letter in player.All<ProtoMail>().ToList())
        {
            var goods = Read(letter);
            var taken = goods.FindAll(each => items.Contains(each.Id));
            if (taken.Count == 0)
                continue;
            recalled.AddRange(taken.Select(each => new Goods(each.Id, each.Num)));
            letter.Attachment = Write(goods.Except(taken));
            if (taken.Count == goods.Count)
                player.All<ProtoMail>().Remove(letter);
        }

        return recalled;
    }

    /// <summary>All pieces that wait in a letter, at the level at which they will come.</summary>
    public static IEnumerable<DropItem> PiecesFor(Player player) => player.All<ProtoMail>().SelectMany(Read)
        .Where(goods => goods.StuffType == StuffType.Widget);

    /// <summary>Takes out what fits into the bag. An empty letter is gone. Answers whether anything was taken.</summary>
    public static bool Open(Player player, ProtoMail letter)
    {
        var left = Read(letter);
        var isAnythingTaken = left.Count == 0;

        // New content may no longer contain them.
        left.RemoveAll(goods => new Goods(goods.Id, goods.Num) is { IsItem: false, IsPiece: false });
        while (left.Find(goods => PlacesFor(goods) > 0) is { } goods)
        {
            var taken = Math.Min(goods.Num, PlacesFor(goods));
            player.Receive(new(goods.Id, taken), goods.WidgetLevel, goods.WidgetQualityType);
            Season.NotePosted(player, goods.Id, taken);
            isAnythingTaken = true;
            goods.Num -= taken;
            if (goods.Num == 0)
                left.Remove(goods);
        }

        letter.Attachment = Write(left);
        if (left.Count == 0)
            player.All<ProtoMail>().Remove(letter);
        return isAnythingTaken;

        int PlacesFor(DropItem goods) =>
            goods.StuffType == StuffType.Item ? player.RoomFor(goods.Id) : player.FreeBagPlaces();
    }

    /// <summary>Goods expire only by days on which the player plays.</summary>
    public static void Wait(Player player, int days)
    {
        foreach (var letter in player.All<ProtoMail>().Where(letter => days > 0 && letter.Attachment is { Length: > 0 }))
            letter.ExpirationTime += days * DayInMilliseconds;
    }

    public static void DropExpired(Player player) =>
        player.All<ProtoMail>().RemoveAll(letter => letter.ExpirationTime <= player.Now.Milliseconds);

    private static ProtoMail Post(Player player, string title, string text, IEnumerable<DropItem> goods, int days) =>
        player.All<ProtoMail>().Add(new()
        {
            Id = player.Ledger.NewId('m'),
            Title = title,
            Content = text,
            Attachment = Write(goods),
            CreateTime = player.Now.Milliseconds,
            ExpirationTime = ExpiryIn(player, days),
            MailType = TKMailType.System,
        });

    /// <summary>Its days begin with the visit on which she finds it, however long ago it fell due.</summary>
    private static long ExpiryIn(Player player, int days) =>
        Math.Max(player.Now.Milliseconds, player.NowOfVisit.Milliseconds) + days * DayInMilliseconds;

    /// <summary>Pieces of a promised quality come at the player's level.</summary>
    private static IEnumerable<DropItem> InLetter(Player player, Goods goods) => goods.Quality == default
        ? [new() { Id = goods.Id, Num = goods.Count }]
        : Enumerable.Repeat(Drops.PieceOf(goods.Id, player.Profile.Level, goods.Quality), goods.Count);

    private static void Add(ProtoMail letter, IEnumerable<DropItem> goods)
    {
        var kept = Read(letter);
        foreach (var more in goods)
        {
            if (more.StuffType == StuffType.Item && kept.Find(each => each.Id == more.Id) is { } same)
                same.Num = int.CreateSaturating((long)same.Num + more.Num);
            else
                kept.Add(more);
        }

        letter.Attachment = Write(kept);
    }

    private static string Write(IEnumerable<DropItem> goods) => string.Join(';', goods.Select(each =>
        each.StuffType == StuffType.Widget
            ? $"{each.Id},{each.Num},{each.WidgetLevel},{(int)each.WidgetQualityType}"
            : $"{each.Id},{each.Num}"));

    private static List<DropItem> Read(ProtoMail letter) =>
    [
        .. letter.Attachment.Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(entry => Array.ConvertAll(entry.Split(','), int.Parse))
            .SelectMany(entry => new Goods(entry[0], entry[1]).IsPiece
                ? Enumerable.Range(0, entry[1]).Select(_ => PieceIn(entry))
                : [new() { Id = entry[0], Num = entry[1] }]),
    ];

    private static DropItem PieceIn(int[] entry) => Drops.PieceOf(
        entry[0],
        level: entry.ElementAtOrDefault(2) is > 0 and var level ? level : 1,
        quality: (WidgetQualityType)entry.ElementAtOrDefault(3));
}
