namespace Tideward.Server;

/// <summary>Opened by other stages, and won as often as she likes.</summary>
internal sealed class PlainStage : StageKind;
