using System.Globalization;

namespace Tideward.Data;

/// <summary>
/// Questions that pages ask of the tables and the player model. Each feature adds its own in a part of its own.
/// </summary>
public static partial class DataTools
{
    public static string GetLanguageString(int languageId) => LanguageTools.GetTextByID(languageId);

    public static T GetSystemData<T>(string syskey) =>
        ParseSystemValue<T>(DatasManager.GetSysdata(syskey)?.Value
            ?? throw new KeyNotFoundException($"No system value \"{syskey}\"."));

    /// <summary>A system value that is a list with commas; empty when there is no such value.</summary>
    public static T[] GetSystemDatas<T>(string syskey) =>
        DatasManager.GetSysdata(syskey) is { } row ? [.. row.Value.Split(',').Select(ParseSystemValue<T>)] : [];

    /// <summary>A pilot has every talent of the layers behind her, and those that she has picked on the present one.</summary>
    public static bool JugeTalentActive(ProtoGirl pg, int talentID) =>
        talentID <= (pg.TalentLayer - 1) * TalentRewardData.PerLayer || pg.TalentID.Contains(talentID);

    /// <summary>The skills that her talents have unlocked, each at the level that the last of them gives it.</summary>
    public static List<int> GetGirlTalentSkill(ProtoGirl protoGirl, GirlData girlData)
    {
        var skills = new OrderedDictionary<int, int>();
        var firstLevels = DatasManager.TryGet1<TalentSpecialData>(protoGirl.Id)?.SkillUp ?? [];
        var talents = Enumerable.Range(1, Math.Max(1, protoGirl.TalentLayer) * TalentRewardData.PerLayer);
        foreach (var id in talents.Where(id => JugeTalentActive(protoGirl, id)))
        {
            if (DatasManager.TryGet1<TalentRewardData>(id)?.RewardOf(girlData.ProfessionType) is [not 0, var slot, var level, ..]
                && firstLevels.ElementAtOrDefault((int)slot - 1) is > 0 and var first)
            {
                skills[first] = first + (int)level - 1;
            }
        }
        return [.. skills.Values];
    }

    private static T ParseSystemValue<T>(string text)
    {
        try
        {
            return (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException)
        {
            Log.Info(failure.Message);
            throw;
        }
    }
}
