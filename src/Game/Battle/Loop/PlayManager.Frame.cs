using Vimra.Engine;

namespace Vimra.Game;

// The frame of a battle. If a part of it fails, only that part ends, and the rest flies on.
public sealed partial class PlayManager
{
    /// <summary>
    /// Runs the game until the next picture. While ships fly, no frame is much longer than a sixtieth of a second, so that slow
    /// machines don't make a flight harder: a ship that crosses a wall of shots can be hit by all that have passed in a frame.
    /// </summary>
    public static void RunToPicture(float seconds)
    {
        seconds = MathF.Min(seconds, Time.LongestFrame);
        bool isFlying = ins is { is_play: true, is_Pause: false };
        World.Step(seconds, isFlying ? Math.Max(1, (int)MathF.Ceiling(seconds * 60 - Slack)) : 1);
    }

    // Screens don't keep their pace exactly: the share by which a frame may be longer before it is split.
    const float Slack = 0.25f;

    protected override void OnUpdate()
    {
        if (live != this || m_ChallengeNextStageLoading || CutSceneManager.Instance.m_IsCutSnenePlay)
            return;
        MaterialValues.Global.Set(STR_SHADER_TIMESCALE, (float)mgrTime.m_CustomDest.GetTime());
        if (is_Pause)
            return;
        if (!is_EventPause)
            Safely.Step(this, static it => it.BeforeShots());
        Safely.Step(mgrBullet, static it => it.UpdateBullet());
        Safely.Step(mgrEffect, static it => it.UpdateEffect());
        if (is_EventPause)
            return;
        Safely.Step(this, static it => it.AfterShots());
        if (mgrIntro.IsOutro)
            Safely.Step(mgrEnemy, static it => it.UpdateEnemy());
        if (is_play)
            Play();
        else if (!mgrIntro.IsOutro)
            WaitForPlay();
    }

    void BeforeShots()
    {
        mgrStage.UpdateBackground();
        mgrEffect.SuperpositionsRemove();
        SoundManager.Instance.SuperpositionsRemove();
        mgrBoss.UpdateBoss(is_play && !is_Boss_CutScene);
    }

    void AfterShots()
    {
        player.OrNull()?.UpdateCollisionShaderChange();
        mgrUI.damageManger.UpdateHUD();
        mgrUI.buffFontManager.UpdateHUD();
        mgrUI.status.user.UpdateUserHP();
        mgrUI.status.countdown.UpdateCountDown();
        mgrCon.UpdateMoveMax();
        if (mgrStage.bgSpace.OrNull() is { tranLandMarkPosition.Length: > 0 })
            mgrLand.UpdateLand();
    }

    void Play()
    {
        if (!mgrIntro.is_intro)
        {
            Safely.Step(mgrCon, static it => it.UpdatePressPoint());
            if (player.OrNull() is { } lead)
                Safely.Step(lead, static it => it.UpdatePlayer());
        }
        if (Fly(playerFriend))
            Fly(playerFriend!.m_SummonShip);
        Fly(playerSummon);
        Safely.Step(mgrIntro, static it => it.UpdateWingSquard(it.is_intro));
        EndBuffs(list_player);
        EndBuffs(list_squad);
        Safely.Step(mgrEnemy, static it => it.UpdateEnemy());
        Safely.Step(mgrObject, static it => it.ObjectUpdate());
        Safely.Step(mgrWave, static it => it.UpdateWave());
        Safely.Step(this, static it => it.UpdateDisplay());
    }

    /// <summary>Ends the buffs of ships that wait for their turn: some count for the display or for all leads.</summary>
    static void EndBuffs(Player?[] ships)
    {
        foreach (var it in ships)
            if (it != null && !it.IsShown)
                it.EndBuffs();
    }

    /// <summary>Updates what the display shows of the battle.</summary>
    void UpdateDisplay()
    {
        if (!mgrIntro.is_intro)
            mgrUI.status.SetGageRotation();
        mgrUI.change.UpdateChangeDelay();
        mgrUI.wingmanEngage.UpdateWingMainDamage();
        mgrUI.m_UIMissionTargets.OrNull()?.UpdatePosition();
        mgrUI.status.UpdateBuffAndStack();
        mgrUI.uiBoss.UpdateMother();
        mgrUI.change.wingmanSpeech.OrNull()?.UpdateSpeech();
    }

    static bool Fly(SummonPlayer? ship)
    {
        if (ship == null || !ship.IsShown)
            return false;
        Safely.Step(ship, static it => it.UpdatePlayer());
        return true;
    }

    /// <summary>Lets enemies take their places and the squad fly on, before play begins.</summary>
    void WaitForPlay()
    {
        bool hasSkip = mgrUI.status.statusModeFront.btnSkip.IsShown;
        if (mgrIntro.is_intro || mgrIntro.obj.IsActive || hasSkip)
        {
            bool isMission = PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_MISSION_PLAY);
            mgrEnemy.UpdateIntro(!isMission);
            if (isMission && hasSkip && mgrBoss.HasPath)
                mgrBoss.stage.UpdateLevel(is_just_play: true);
        }
        if (hasSkip && !mgrIntro.is_intro && !mgrIntro.m_IsChallengeNextStageChagne)
            player.OrNull()?.UpdateMove();
        mgrIntro.UpdateWingSquard(mgrIntro.is_intro);
    }
}
