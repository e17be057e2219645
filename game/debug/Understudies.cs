namespace Tideward.Debugging;

/// <summary>Lends any pilot to a battle, in the mecha that she comes with, just as the story lends its own.</summary>
public static class Understudies
{
    private const int FirstRow = 900_000;

    /// <summary>The row by which <see cref="Squads.OfStory"/> sends the pilot.</summary>
    /// <param name="mechaLevel">Of each piece of the pilot's mecha.</param>
    public static int Send(int girlId, int level = 1, int skillLevel = 1, int mechaLevel = 1)
    {
        var girl = DatasManager.Get<GirlData>(girlId)!;
        var row = new StoryGirlData
        {
            ID = FirstRow + girlId,
            GirlID = girlId,
            GirlName = girl.Name,
            GirlSkin = girl.BasicSkin,
            GirlLevel = level,
            StarLevel = girl.BasicStarLevel,
            SkillsLevel = [skillLevel, skillLevel, skillLevel, skillLevel],
            SuitID = girl.SuitID,
            BaseEquip1 = [girl.BaseEquip1[0], mechaLevel],
            BaseEquip2 = [girl.BaseEquip2[0], mechaLevel],
            BaseEquip3 = [girl.BaseEquip3[0], mechaLevel],
            BaseEquip4 = [girl.BaseEquip4[0], mechaLevel],
        };
        var others = DatasManager.Gets<StoryGirlData>().Where(other => other.ID != row.ID);
        DatasManager.ReceiveFromBaseDatas([others.Append(row).ToArray()]);
        return row.ID;
    }
}
