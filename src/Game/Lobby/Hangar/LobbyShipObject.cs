using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A place for one ship in a scene of the lobby, with the sound that is heard around it while it is shown.</summary>
public sealed class LobbyShipObject : Component
{
    public Node obj;
    public Node tran;

    /// <summary>The parent of the ship's model.</summary>
    public Node tranAni;
    public ShipModel? model;

    /// <summary>How the sound fades with the distance.</summary>
    public RollOff RollOff = RollOff.Linear;

    /// <summary>Sets the sound that loops while the place is shown; 0 for none.</summary>
    public void SetLoopSound(int id)
    {
        if (m_SoundID == id)
            return;
        m_SoundID = id;
        if (id > 0 && IsShown)
            ShowSound();
        else
            HideSound();
    }

    /// <summary>Removes the ship and ends its sound.</summary>
    public void RemoveModel()
    {
        if (model == null)
            return;
        World.Destroy(model.Node);
        model = null;
        HideSound();
    }

    public void ShowSound()
    {
        HideSound();
        m_LoopSound = SoundManager.Instance.PlayShotSound(
            tran.Position,
            volume: 1,
            m_SoundID,
            agent: null,
            isDistanceCheck: true,
            isAmbient: false
        );
        if (m_LoopSound.OrNull() is not { } sound)
            return;
        sound.AutoHideCancel();
        sound.SetLoop(true);
        sound.m_AudioSource.RollOff = RollOff;
        sound.m_AudioSource.Far = Reach;
        sound.m_IsCurveInit = true;
        sound.m_Val = 0;
        sound.FadeIn(1);
        sound.StartTargetMove(tran);
    }

    public void HideSound()
    {
        m_LoopSound.OrNull()?.FadeOut(0.5f);
        m_LoopSound = default;
    }

    protected override void OnEnabled()
    {
        if (m_SoundID > 0)
            ShowSound();
    }

    protected override void OnDisabled()
    {
        if (SoundManager.CheckInstance())
            HideSound();
    }

    // The distance in metres beyond which the sound isn't heard.
    internal const float Reach = 350;

    SoundHandle m_LoopSound;
    int m_SoundID;
}
