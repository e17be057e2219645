namespace Tideward.Battles.Flow;

// Finding units, and what is done to many of them with the screen that goes with it.
public sealed partial class Battle
{
    /// <summary>Who is where on the field.</summary>
    public static UnitFinder Finder => instance.unitManager.unitFinder;

    public static void KillAllMonsters()
    {
        foreach (var unit in Finder.GetOpponentUnitsInRange(default, CurrentPlayer?.camp ?? Camp.Player).ToArray())
            unit.DieCompel(null, true, false);
    }

    public static FaceDirectionType ReverseDirection(FaceDirectionType faceDirection) => faceDirection switch
    {
        FaceDirectionType.Left => FaceDirectionType.Right,
        FaceDirectionType.Right => FaceDirectionType.Left,
        _ => FaceDirectionType.None,
    };

    public static void SetAllUnitsControlable(bool value, bool invincible = true, bool paused = true, string? keyString = null)
    {
        instance?.unitManager.SetAllUnitsControlable(value, invincible, paused, keyString);
        OfferControls(value);
    }

    public static void SetPlayersControlable(bool value, bool invincible = true, bool paused = true, string? keyString = null)
    {
        instance.unitManager.SetPlayersControlable(value, invincible, paused, keyString);
        OfferControls(value);
    }

    /// <summary>Each time they are taken they have to be given back.</summary>
    public static void OfferControls(bool value)
    {
        instance?.battleUI.SetInputEnabled(value);
        instance?.battleUI.SetMainPanelVisible(value, false);
    }
}
