/*
 * Checks how features, their conditions and the places they lead to are read from numbered
 * columns. LoadFeatures writes four rows that differ in one respect or another, and tests look at
 * the indexes built from them: dic by id, dicCode by feature, and lists by kind of condition. A
 * row can be missing from one index and still be in another.
 */
namespace Vimra.Game.Tests;

/// <summary>The table of features, and of what opens them.</summary>
public sealed class UnlockTableTests : TableTest
{
    // The guild stands there twice.
    const int Guild = 1;
    const int GuildAgain = 2;
    const int Shop = 3;
    const int Nameless = 4;

    UNLOCK_CONTENTS_DATA_LIST LoadFeatures()
    {
        Tables["UnlockContentsData"] = $"""
            Id,Contents,UnlockCode1,UnlockValue1,UnlockCode2,UnlockValue2,RaderCode,RaderCode1,RaderValue1,Is_Unlock
            {Guild},Guild,AccountLv,8,,,GuildMove,GuildRequestMove,3,1
            {GuildAgain},Guild,StageClear,1,,,,,,1
            {Shop},Shop,,,StageOpen,5,,,,0
            {Nameless},None,AccountLv,3,AccountLv,9,,,,1
            """;
        return Load<UNLOCK_CONTENTS_DATA_LIST>();
    }

    /// <summary>
    /// Three rows stay out of dicCode: the repeated guild, the shop with Is_Unlock 0, and the row
    /// whose feature is None.
    /// </summary>
    [Fact]
    public void The_first_row_of_a_feature_that_can_be_locked_counts()
    {
        var features = LoadFeatures();
        Assert.Equal([UNLOCK_CONTENTS.Guild], features.dicCode.Keys);
        Assert.Equal(Guild, features.dicCode[UNLOCK_CONTENTS.Guild].Id);
    }

    /// <summary>
    /// These lists also take rows that dicCode leaves out. Nameless has two conditions on the
    /// account's level but is listed once.
    /// </summary>
    [Fact]
    public void Features_are_listed_by_the_kind_of_their_conditions()
    {
        var features = LoadFeatures();
        Assert.Equal([Guild, Nameless], features.list_lv.Select(static it => it.Id));
        Assert.Equal([Shop], features.list_stgOpen.Select(static it => it.Id));
    }

    [Theory]
    [InlineData(Guild, UNLOCK_CONTENS_CODE.AccountLv, 8)]
    [InlineData(Shop, UNLOCK_CONTENS_CODE.StageOpen, 5)]
    [InlineData(Shop, UNLOCK_CONTENS_CODE.AccountLv, 0)] // it has no such condition
    public void A_condition_has_its_value(int feature, UNLOCK_CONTENS_CODE code, int value) =>
        Assert.Equal(value, LoadFeatures().dic[feature].GetValue(code));

    /// <summary>
    /// The shop's first condition is empty and its second is not. The empty one is skipped, and the
    /// value 5 must still go with StageOpen.
    /// </summary>
    [Fact]
    public void Empty_conditions_are_left_out() => Assert.Single(LoadFeatures().dic[Shop].UnLockCode);

    /// <summary>
    /// The column without a number comes first and has no value beside it, so an empty text holds
    /// its place and keeps "3" at the index of its code.
    /// </summary>
    [Fact]
    public void A_feature_can_lead_to_several_places()
    {
        var guild = LoadFeatures().dic[Guild];
        Assert.Equal(
            [RADER_DATA_LIST.RaderCode.GuildMove, RADER_DATA_LIST.RaderCode.GuildRequestMove],
            guild.RaderCode
        );
        Assert.Equal(["", "3"], guild.RaderValue);
    }
}
