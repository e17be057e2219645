namespace Tideward.Core;

// Small rules of the game that several features share.
public static partial class GameTools
{
    public static float UpgradeProp(float baseValue, float perLevel, int level) => baseValue + (level - 1) * perLevel;
}
