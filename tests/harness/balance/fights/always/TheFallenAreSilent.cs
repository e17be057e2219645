/*
 * Finds the speaker of each voice line by its cue sheet, whose name is the voice prefix and then
 * the pilot's voice, and notes a case for it.
 */
namespace Tideward.Harness.Balance.Fights.Always;

/// <summary>Whose hull is at 0 speaks her last line, and no other.</summary>
internal sealed class TheFallenAreSilent : FightPromise
{
    public override string Words => "whoever has fallen says no more than her last line";

    public override void Hear(BaseAtom sound)
    {
        if (sound.cueSheet is not { } sheet || !sheet.StartsWith(CriManager.VoicePrefix, StringComparison.Ordinal))
            return;
        var voice = sheet[CriManager.VoicePrefix.Length..];
        // With hull left any line is kept, below that only the cue for her death. A voice that
        // belongs to no pilot of the battle makes no case.
        if (Battle.instance.unitManager.players.Find(pilot => pilot.girlCreation.girlSkinData.GirlVoice == voice) is { } speaker)
            Note(speaker.HPData.HP > 0 || sound.cueName == voice + VoiceInner._dead, NameOf(speaker), sound.cueName!);
    }
}
