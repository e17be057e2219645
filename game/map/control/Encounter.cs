namespace Tideward.Map;

/// <summary>
/// A squad has touched enemies: those close to the point of contact fight it one after the other.
/// </summary>
/// <param name="IsSurprise">They have seen it first.</param>
public sealed record Encounter(NavPlayer Squad, List<MapBattleData> Battles, Vector3 Place, bool IsSurprise);
