namespace Tideward.Battles.Flow;

/// <summary>A component that a stage script may call by name. Only what it offers here can be called.</summary>
public interface IScriptTarget
{
    /// <summary>The script calls it by this node's name.</summary>
    Node Node { get; }

    /// <summary>False for a name it does not know. Otherwise the script goes on when it calls <paramref name="done"/>.</summary>
    bool TryCall(string methodName, Action done);
}
