namespace Tideward.Battles.Hud;

/// <summary>The player's progress before the server heard of the battle; the result page counts up from it.</summary>
public sealed class OldData
{
    public int teamExp;
    public int teamLevel;

    private readonly Dictionary<int, (int Exp, int Level)> girls = [];

    /// <summary>Null for a battle that is not fought with the player's own pilots.</summary>
    public static OldData? Of(Squads squads, GirlCreation[] team)
    {
        if (squads.Cast.Length > 0 || DataCenter.Data.User is not { } user)
            return null;
        var snapshot = new OldData { teamExp = user.Exp, teamLevel = user.Level };
        foreach (var creation in team)
        {
            if (creation.storyGirlIndex < 1 && DataCenter.Data.Girls.TryGetValue(creation.girlID, out var girl))
                snapshot.girls[girl.Id] = (girl.Exp, girl.Level);
        }

        return snapshot;
    }

    public (int Exp, int Level) GetExpAndLevel(int id) => girls.GetValueOrDefault(id, (0, 1));
}
