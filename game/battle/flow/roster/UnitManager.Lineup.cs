namespace Tideward.Battles.Flow;

// Who fights: the records from which the pilots' units are made. Pages ask for them outside a battle too.
public sealed partial class UnitManager
{
    private GirlCreation[]? girlCreations;

    public static bool IsMultiGroupBattle => Client.battleGroup is not null;

    public static GirlCreation[] GetGirlCreationList() =>
        Battle.HasInstance ? Battle.instance.unitManager.girlCreations ??= LineUp() : LineUp();

    /// <summary>Without <paramref name="widgets"/> she wears her own mecha; null when that lacks a main piece.</summary>
    public static GirlCreation? CreateGirlCreation(ProtoGirl protoGirl, Dictionary<WidgetType, ProtoWidget>? widgets = null)
    {
        var isActived = widgets is null && WidgetGroupTools.GetWidgetGroup(protoGirl)?.IsActivated == true;
        widgets ??= WidgetGroupTools.GetWidgetDictionary(protoGirl);
        if (widgets?.Keys.Count(slot => slot <= WidgetType.Back) != 4
            || DatasManager.Get<GirlData>(protoGirl.Id) is not { } row
            || DatasManager.Get<GirlSkinData>(protoGirl.CurrentSKinId) is not { } skin)
            return null;
        return new GirlCreation
        {
            girlID = protoGirl.Id,
            protoGirl = protoGirl,
            girlData = row,
            protoWidgets = widgets,
            isActived = isActived,
            girlSkinData = skin,
        };
    }

    public static GirlData? GetGirlDataByRoleId(int id) =>
        Battle.HasInstance ? FindCreation(id)?.girlData : DatasManager.TryGet1<GirlData>(id);

    public static ProtoGirl? GetProtoGirlByGirlID(int id) =>
        Battle.HasInstance ? FindCreation(id)?.protoGirl : DataCenter.Data.Girls.GetValueOrDefault(id);

    public static WidgetData? GetWeapon(ProtoGirl protoGirl) =>
        (Battle.HasInstance
            ? FindCreation(protoGirl.Id) : CreateGirlCreation(protoGirl))?.GetWidgetDataByWidgetType(WidgetType.Weapon);

    public bool IsAllPlayerDead() => girlCreations?.All(creation => creation.isDead) == true;

    private static GirlCreation? FindCreation(int id) => Array.Find(GetGirlCreationList(), creation => creation.girlID == id);

    private static GirlCreation[] LineUp() => Client.battleGroup is { } groups
        ? [.. groups.SelectMany(group => LineUpGroup(group.Key, group.Value))]
        : [.. LineUpSquad()];

    private static List<GirlCreation> LineUpGroup(int key, ProtoRoleBattleGroup group)
    {
        var creations = CreationsOf(group.Girls.Select(id => DataCenter.Data.Girls.GetValueOrDefault(id)));
        creations.ForEach(creation => creation.group = key);
        return creations;
    }

    private static List<GirlCreation> CreationsOf(IEnumerable<ProtoGirl?> pilots) =>
        [.. pilots.OfType<ProtoGirl>().Select(pilot => CreateGirlCreation(pilot)).OfType<GirlCreation>()];

    // A story pilot takes the place of her own self, else a free place, else the last one.
    private static List<GirlCreation> LineUpSquad()
    {
        var storyIds = Client.dummy ? Client.storyGirlIndices : UICommonData.battleLevelData?.ScenarioGirl ?? [];
        var squad = Client.dummy
            || storyIds.Length == DataCenter.TeamPlaces ? [] : CreationsOf(DataCenter.GetFightingProtoGirs());
        var lastPlace = DataCenter.TeamPlaces - 1;
        foreach (var guest in storyIds.Where(id => id != 0).Select(CreateStoryCreation).OfType<GirlCreation>())
        {
            var ownPlace = Client.dummy ? -1 : squad.FindIndex(creation => creation.girlData.Name == guest.girlData.Name);
            if (ownPlace >= 0)
                squad[ownPlace] = guest;
            else if (squad.Count < DataCenter.TeamPlaces)
                squad.Add(guest);
            else if (lastPlace >= 0)
                squad[lastPlace--] = guest;
        }

        return squad;
    }

    private static GirlCreation? CreateStoryCreation(int storyId)
    {
        if (DatasManager.Get<StoryGirlData>(storyId) is not { } row
            || DatasManager.Get<GirlSkinData>(row.GirlSkin) is not { } skin)
            return null;
        var pilot =
            new ProtoGirl { Id = row.GirlID, CurrentSKinId = row.GirlSkin, Level = row.GirlLevel, StarLevel = row.StarLevel };
        foreach (var (slot, level) in row.SkillsLevel.Take(skin.SkillArray.GetLength(0)).Index())
            pilot.SkillLeveList[skin.SkillArray[slot, 0]] = level;

        int[][] pieces = [row.BaseEquip1, row.BaseEquip2, row.BaseEquip3, row.BaseEquip4];
        var widgets = pieces.Index().Where(piece => piece.Item.Length > 0)
            .ToDictionary(piece => (WidgetType)piece.Index, piece => WidgetOf(piece.Item));
        if (CreateGirlCreation(pilot, widgets) is not { } creation)
            return null;
        creation.isActived = row.SuitID > 0;
        creation.storyGirlIndex = storyId;
        creation.NPCType = row.NPCType;
        return creation;
    }

    /// <summary>A piece as rows write it: id, level, and optionally strength, the level it asks for, and quality.</summary>
    private static ProtoWidget WidgetOf(int[] piece) => new()
    {
        WidgetConfigId = piece[0],
        Level = piece.ElementAtOrDefault(1),
        StrengthLevel = piece.ElementAtOrDefault(2),
        UseLevel = piece.ElementAtOrDefault(3),
        QualityType = (WidgetQualityType)piece.ElementAtOrDefault(4),
    };
}
