using System.Security.Cryptography;
using Tideward.Server;
using Moment = Tideward.Server.Moment;

namespace Tideward.Harness.Balance.Economy;

/// <summary>
/// Careers, saved each time they reached another stage, so that each stage can be fought with what a player has by then. They
/// differ by luck alone: which pilots came, and which pieces fell. They stay in the build folder until code or content changes.
/// </summary>
internal sealed class SavedRoad
{
    /// <summary>What a child process is started with: one life.</summary>
    public const string LifeCommand = "life";

    public const int Lives = 5;

    /// <summary>Each pilot's own first weapon.</summary>
    public const string OwnWeapon = "own";

    private const string Folder = "build/lives";
    private const int LongestRoad = 60;

    /// <summary>Mark a level or a day instead of a stage.</summary>
    private const string LevelMark = "lv", DayMark = "day";

    private readonly string folder = Path.Combine(Folder, Stamp());

    /// <param name="milestones">
    /// When to save: a stage that was the last that the player won when she came to the next, <c>lv</c> and the level with which she
    /// ends a day, or <c>day</c> and its number.
    /// </param>
    public SavedRoad(IEnumerable<string> milestones, int lives = 1)
    {
        string[] wanted = [.. milestones.Distinct()];
        foreach (var old in Directory.Exists(Folder) ? Directory.GetDirectories(Folder).Except([folder]) : [])
            Directory.Delete(old, recursive: true);
        Jobs.Run(Enumerable.Range(0, lives), life =>
        {
            string[] missing = [.. wanted.Where(milestone => !Directory.Exists(After(milestone, life)))];
            return missing is [] ? "" : Jobs.Ask([LifeCommand, $"{life}", PathOf(life), .. missing]);
        }).ToList();
    }

    /// <summary>The folder of the game as it stood at this milestone.</summary>
    public string After(string milestone, int life = 0) => Path.Combine(PathOf(life), milestone);

    /// <summary>The same milestone of each life.</summary>
    public string[] OfAllLives(string milestone, int lives = Lives) =>
        [.. Enumerable.Range(0, lives).Select(life => After(milestone, life))];

    public static int Live(int life, string folder, string[] milestones)
    {
        using var career = new Career(life);
        var wanted = milestones.ToHashSet();
        career.Arrived += arrival => Pass($"{arrival.After}");
        for (var day = 0; wanted.Count > 0; day++)
        {
            if (day == LongestRoad)
                throw new InvalidOperationException($"Nobody gets past {string.Join(", ", wanted)} within {LongestRoad} days.");
            career.LiveADay();
            Pass($"{DayMark}{career.Day}");
            var level = career.Visit().Profile.Level;
            foreach (var milestone in wanted.Where(each => each.StartsWith(LevelMark)).ToList())
            {
                if (int.Parse(milestone[LevelMark.Length..]) <= level)
                    Pass(milestone);
            }
        }

        return 0;

        void Pass(string milestone)
        {
            if (!wanted.Remove(milestone))
                return;
            var draft = Path.Combine(folder, $"{milestone}.draft");
            if (Directory.Exists(draft))
                Directory.Delete(draft, recursive: true);
            career.SaveTo(ServerIn(draft));
            Directory.Move(draft, Path.Combine(folder, milestone));
        }
    }

    /// <summary>What the server answers when the player comes back to that game, as it is sent.</summary>
    /// <param name="weapon">
    /// What those of the player's pilots carry instead who are trained with it, or the last if nobody is: the weapon of this id, or for
    /// each <see cref="OwnWeapon"/>. It is otherwise like theirs.
    /// </param>
    public static byte[] Open(string save, string? weapon = null)
    {
        // Several processes may read the same game, and a server wants its file for itself.
        var copy = Directory.CreateTempSubdirectory("save");
        byte[] answer;
        Copy(save, copy.FullName);
        using (var database = new Database(ServerIn(copy.FullName)))
        {
            var player = new Player(database, Accounts.FirstId, Moment.Of(new TurnedClock()), new(0));
            if (weapon is not null)
                Rearm(player, weapon);
            Server.Arrival.Welcome(player, isRepeat: true);
            answer = ProtoUtils.Encode(new ResponseOperation { ReturnCache = player.Save() });
        }

        copy.Delete(recursive: true);
        return answer;
    }

    private static void Rearm(Player player, string weapon)
    {
        var team = Wish.Team(player).Select(pilot => DatasManager.Get<GirlData>(pilot.Id)!).ToList();
        var model = weapon == OwnWeapon ? null : DatasManager.Get<WidgetData>(int.Parse(weapon));
        var trained = team.FindAll(pilot => model is null || pilot.WeaponRecommend == model.EquipSubType);
        foreach (var pilot in trained is [] ? team.TakeLast(1) : trained)
        {
            var mecha = player.MechaOf(player.All<ProtoGirl>().Require(pilot.ID));
            player.PieceIn(mecha, WidgetType.Weapon)!.WidgetConfigId = model?.ID ?? pilot.BaseEquip1[0];
            Server.Gear.Settle(player, mecha);
        }
    }

    public static void Copy(string save, string dataFolder) =>
        File.Copy(
            Path.Combine(ServerIn(save), Database.FileName),
            Path.Combine(Directory.CreateDirectory(ServerIn(dataFolder)).FullName, Database.FileName));

    private string PathOf(int life) => Path.Combine(folder, $"{life}");

    /// <summary>Where the server keeps its part of a saved game.</summary>
    public static string ServerIn(string dataFolder) => Path.Combine(dataFolder, "server");

    /// <summary>Another one whenever a life could go another way.</summary>
    private static string Stamp()
    {
        var content = ContentFolder.Packaged;
        string[] sources =
        [
            content.PathOf(ContentFolder.ListName(content.ShippedVersion)),
            .. new[] { typeof(DatasManager), typeof(Player), typeof(Career) }.Select(type => type.Assembly.Location),
        ];
        return Convert.ToHexStringLower(SHA256.HashData([.. sources.SelectMany(File.ReadAllBytes)]))[..12];
    }
}
