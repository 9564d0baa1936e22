using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The base of services that exist once and live as long as the program. Each is created when it is first used, and survives all
/// changes of scenes.
/// </summary>
public abstract class SingletonTemplate<T> : Component
    where T : SingletonTemplate<T>, new()
{
    /// <summary>The service. It is searched for, and created if there is none yet.</summary>
    public static T Instance
    {
        get
        {
            m_Instance = m_Instance.OrNull() ?? Scenes.FindAnywhere<T>();
            if (m_Instance == null)
                new Node("Singleton " + typeof(T).Name).Add<T>();
            return m_Instance!;
        }
    }

    /// <summary>
    /// Whether the service exists. Unlike <see cref="Instance"/> this creates nothing, so it is safe while scenes are being
    /// closed.
    /// </summary>
    public static bool CheckInstance() => m_Instance != null;

    /// <summary>Sets up the service. Called once.</summary>
    public virtual void Init() { }

    protected static T? m_Instance;

    protected override void OnCreated()
    {
        Scenes.Keep(Node);
        // A second one in a scene is kept, but isn't the service.
        if (m_Instance != null)
            return;
        m_Instance = (T)this;
        Init();
    }
}
