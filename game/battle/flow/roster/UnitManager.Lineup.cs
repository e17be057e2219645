/*
 * Builds and looks up the records that describe pilots: identity, skin, mecha and whether they
 * have fallen. During a battle the lookups search one line-up, made by the sortie on first request
 * and then kept; outside it they go to the tables or the player's own data. CreateStoryCreation
 * turns a lent pilot's row into the same kind of record by way of CreateGirlCreation.
 */
namespace Tideward.Battles.Flow;

// The records from which the pilots' units are made. Pages ask for those of the player's own pilots outside a battle too.
public sealed partial class UnitManager
{
    /// <summary>
    /// Null until the first request. The same records must be kept from then on, because deaths are
    /// marked on them and IsAllPlayerDead reads them.
    /// </summary>
    private GirlCreation[]? girlCreations;

    public static bool IsMultiGroupBattle => Battle.instance.sortie.Squads.Groups is not null;

    public static GirlCreation[] GetGirlCreationList() =>
        Battle.instance.unitManager.girlCreations ??= Battle.instance.sortie.LineUp();

    /// <summary>Without <paramref name="widgets"/> the pilot wears her own mecha; null when that lacks a main piece.</summary>
    public static GirlCreation? CreateGirlCreation(ProtoGirl protoGirl, Dictionary<WidgetType, ProtoWidget>? widgets = null)
    {
        // Must come before the next line fills in widgets: only a pilot in her own mecha can count
        // as activated here.
        var isActived = widgets is null && WidgetGroupTools.GetWidgetGroup(protoGirl)?.IsActivated == true;
        widgets ??= WidgetGroupTools.GetWidgetDictionary(protoGirl);
        // All four main slots, those up to Back, must be filled; pieces in higher slots are not
        // counted. A pilot without a dictionary gives null, which also differs from 4.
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

    /// <summary>
    /// During a battle a pilot outside the line-up gives null, even if the table has her row.
    /// </summary>
    public static GirlData? GetGirlDataByRoleId(int id) =>
        Battle.HasInstance ? FindCreation(id)?.girlData : DatasManager.TryGet1<GirlData>(id);

    public static ProtoGirl? GetProtoGirlByGirlID(int id) =>
        Battle.HasInstance ? FindCreation(id)?.protoGirl : DataCenter.Data.Girls.GetValueOrDefault(id);

    /// <summary>
    /// During a battle only the pilot's id matters, and the weapon comes from the line-up's mecha;
    /// outside, a record is built just for this answer.
    /// </summary>
    public static WidgetData? GetWeapon(ProtoGirl protoGirl) =>
        (Battle.HasInstance
            ? FindCreation(protoGirl.Id) : CreateGirlCreation(protoGirl))?.GetWidgetDataByWidgetType(WidgetType.Weapon);

    /// <summary>
    /// False before the line-up is made, but true for an empty one, since All holds for no
    /// elements.
    /// </summary>
    public bool IsAllPlayerDead() => girlCreations?.All(creation => creation.isDead) == true;

    internal static GirlCreation? CreateStoryCreation(int storyId)
    {
        if (DatasManager.Get<StoryGirlData>(storyId) is not { } row
            || DatasManager.Get<GirlSkinData>(row.GirlSkin) is not { } skin)
            return null;
        var pilot = new ProtoGirl
        {
            Id = row.GirlID,
            CurrentSKinId = row.GirlSkin,
            Level = OwnLevel(row.GirlLevel),
            StarLevel = row.StarLevel,
        };
        // Levels pair with the skin's skills by position. Take drops the surplus, so five levels
        // for three skills use the first three and do not run past the array.
        foreach (var (slot, level) in row.SkillsLevel.Take(skin.SkillArray.GetLength(0)).Index())
            pilot.SkillLeveList[skin.SkillArray[slot, 0]] = level;

        int[][] pieces = [row.BaseEquip1, row.BaseEquip2, row.BaseEquip3, row.BaseEquip4];
        // Pieces are numbered before the empty ones are dropped, so the rest keep their slots. If
        // the second is empty, slots 0, 2 and 3 remain, and CreateGirlCreation then refuses the
        // pilot for having three main pieces.
        var widgets = pieces.Index().Where(piece => piece.Item.Length > 0)
            .ToDictionary(piece => (WidgetType)piece.Index, piece => WidgetOf(piece.Item));
        if (CreateGirlCreation(pilot, widgets) is not { } creation)
            return null;
        // Set afterwards, because CreateGirlCreation leaves it false when widgets are passed in.
        creation.isActived = row.SuitID > 0;
        creation.storyGirlIndex = storyId;
        creation.NPCType = row.NPCType;
        return creation;
    }

    /// <summary>
    /// Searches by girlID and returns the first match, or null.
    /// </summary>
    private static GirlCreation? FindCreation(int id) => Array.Find(GetGirlCreationList(), creation => creation.girlID == id);

    /// <summary>A row without a level lends somebody who is as far as the player.</summary>
    private static int OwnLevel(int level) => level > 0 ? level : Math.Max(1, DataCenter.Data.User.Level);

    /// <summary>A piece as rows write it: id, level, and optionally strength, the level it asks for, and quality.</summary>
    private static ProtoWidget WidgetOf(int[] piece) => new()
    {
        WidgetConfigId = piece[0],
        Level = OwnLevel(piece.ElementAtOrDefault(1)),
        StrengthLevel = piece.ElementAtOrDefault(2),
        UseLevel = piece.ElementAtOrDefault(3),
        QualityType = (WidgetQualityType)piece.ElementAtOrDefault(4),
    };
}
