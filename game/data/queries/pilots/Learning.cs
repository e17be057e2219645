namespace Tideward.Data;

/// <summary>How much of a battle's experience a pilot takes home. The server teaches by it, and the result page shows it.</summary>
public static class Learning
{
    /// <summary>A pilot far below the player's level learns faster, until she is close to it.</summary>
    public static bool IsCatchingUp(int pilotLevel, int playerLevel) =>
        playerLevel - pilotLevel >= DataTools.GetSystemData<int>("机师追赶等级差");

    /// <param name="hasFought">Pilots who stayed aboard learn a part of it.</param>
    public static float ShareOf(int pilotLevel, int playerLevel, bool hasFought) =>
        !hasFought ? DataTools.GetSystemData<float>("机师候补经验比例")
        : IsCatchingUp(pilotLevel, playerLevel) ? DataTools.GetSystemData<float>("机师追赶经验倍率")
        : 1;
}
