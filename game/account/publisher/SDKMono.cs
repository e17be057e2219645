/*
 * Takes messages from a retailer's kit and passes them to whichever callback is waiting for that
 * action. Receive decodes the text, notes the account where the action concerns one, and then
 * removes the callback and invokes it. Whoever starts an operation must therefore set its callback
 * again each time. Creating this feature also adds KelpraManage to the same node, which opens the
 * publisher's link.
 */
using System.Text.Json;

namespace Tideward.Account;

/// <summary>
/// Hears a retailer's kit, where a build has one beside the publisher's: JSON objects of texts with an "action".
/// </summary>
public sealed class SDKMono : FeatureManager
{
    public Action<bool>? OnLoginFinished;
    /// <summary>
    /// Both get the success flag first. The text is the reason for a failed payment and null for a
    /// good one, while a combine passes its message either way.
    /// </summary>
    public Action<bool, string?>? OnPayFinished, OnCombineFinished;
    public Action<string>? OnCanPatchComplete;

    public string? retailID { get; private set; }
    public string? retailUser { get; private set; }

    /// <summary>Why the last login failed.</summary>
    public string? loginExtra { get; private set; }

    /// <summary>Each callback is answered once. A message without an action is ignored; one that lacks a key throws.</summary>
    public void Receive(string jsonCode)
    {
        // Text that is not a JSON object of strings decodes to null and is dropped here without a
        // log entry.
        if (Decode(jsonCode) is not { } message || !message.TryGetValue("action", out var action))
            return;
        switch (action)
        {
            case "ReadyCallback":
                Log.Info($"Brand=\"{Read("Brand")}\" Language=\"{Read("Language")}\" Telecom=\"{Read("Telecom")}\"");
                break;
            case "LoginCallback":
                // The account is noted before the callback runs, so that the callback can already
                // read retailID or loginExtra.
                NoteAccount();
                Take(ref OnLoginFinished)?.Invoke(Succeeded());
                break;
            case "SwitchAccount":
                NoteAccount();
                if (ServerManager.IsLoginFinished)
                    Game.ResetGame();
                break;
            case "PayCallback":
                // "extra" is read only on failure, so a successful payment need not carry it.
                Take(ref OnPayFinished)?.Invoke(Succeeded(), Succeeded() ? null : Read("extra"));
                break;
            case "CanPatchCallback":
                Take(ref OnCanPatchComplete)?.Invoke(Read("patchPath"));
                break;
            case "CombineCallback":
                Take(ref OnCombineFinished)?.Invoke(Succeeded(), Read("message"));
                break;
            default:
                Log.Error($"未知 action：{action}\n");
                break;
        }

        string Read(string key) => message.GetValueOrDefault(key) ?? throw new KeyNotFoundException($"木有 key：{key}");

        // Only the exact text "true" counts; "True" or "1" is a failure.
        bool Succeeded() => Read("success") == "true";

        void NoteAccount()
        {
            if (Succeeded())
            {
                retailID = Read("retailUser");
                retailUser = Read("userName");
            }
            else
            {
                // A failure leaves the retailID and retailUser of an earlier success in place.
                loginExtra = Read("extra");
            }
        }
    }

    protected override void OnCreate() => Node.Add<KelpraManage>();

    /// <summary>
    /// The field is emptied before the callback runs, so a callback may register a new one for the
    /// next answer without losing it.
    /// </summary>
    private static T? Take<T>(ref T? callback)
        where T : Delegate => Interlocked.Exchange(ref callback, null);

    private static Dictionary<string, string>? Decode(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
