using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A place for one ship in a scene of the lobby. While it is shown, it can be heard around it.</summary>
public sealed class LobbyShipObject : Component
{
    public Node obj;
    public Node tran;

    /// <summary>What the ship stands under.</summary>
    public Node tranAni;
    public ShipModel? model;

    /// <summary>How its sound grows quieter on the way to where nothing is heard any more.</summary>
    public RollOff RollOff = RollOff.Linear;

    /// <summary>What is heard from the next showing on; 0 for nothing.</summary>
    public void SetLoopSound(int id) => m_SoundID = id;

    /// <summary>The place is empty again, and silent.</summary>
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
        m_LoopSound = SoundManager.Instance.PlayShotSound(tran.Position, 1, m_SoundID, null, true, false);
        if (m_LoopSound.OrNull() is not { } sound)
            return;
        sound.AutoHideCancel();
        sound.SetLoop(true);
        (sound.m_AudioSource.RollOff, sound.m_AudioSource.Far, sound.m_IsCurveInit) = (RollOff, Reach, true);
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

    // Metres.
    const float Reach = 350;

    SoundHandle m_LoopSound;
    int m_SoundID;
}
