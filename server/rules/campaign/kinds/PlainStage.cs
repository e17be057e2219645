namespace Tideward.Server;

/// <summary>Opened by other stages, and won as often as the player likes.</summary>
internal sealed class PlainStage : StageKind;
